#include "server/router/MatchRouter.h"

#include "core/logging/Logger.h"
#include "core/net/PitayaCodes.h"
#include "gameplay/rules/loop/ServerGameLoopController.h"
#include "net/messages/BullseyeMessages.h"
#include "platform/scene/WhileAlive.h"

namespace Server {

namespace {

// How long an ended match waits for players who missed the result, in seconds. Clients stop trying to reconnect after
// this time.
constexpr float ResultPatience = 120.0f;
// How long an ended match may exist at most, in seconds, even if players are still connected.
constexpr float LongestStay = 600.0f;
// During the server's shutdown, ended matches are destroyed after this many seconds, even if players still look at the
// result.
constexpr float LastStay = 30.0f;

// The differences between the kinds of two-player matches. The first two members are texts for the log.
struct KindOfMatch {
    const char* duplicate;
    const char* reportFailed;
    Metagame::Forfeit forfeit;
    bool tunesTransport;
};

const KindOfMatch& Of(MatchKind kind) {
    using enum Metagame::Forfeit;
    static constexpr KindOfMatch kinds[] = {
        {"Match {MatchId} already exists", "Match {matchId} cancelled on match end rpc failure", Allowed, false},
        {"Tournament Match {MatchId} already exists", "Tournament match {matchId} cancelled on match end rpc failure",
         NotAllowed, false},
        {"Friendly Match {MatchId} already exists", "Friend match {matchId} cancelled on match end rpc failure",
         Allowed, true},
    };
    return kinds[static_cast<size_t>(kind)];
}

void AddTransportTuning(protos::CreateMatchResponse& response, const Marrowvale::ServerDefines& settings) {
    response.set_pingtimeout(settings.pingTimeout);
    response.set_resendtimeout(settings.resendTimeout);
    response.set_ackdelay(settings.ackDelay);
    response.set_allcosttimeout(settings.allCostTimeout);
    response.set_maxconnectionattempt(settings.maxConnectionAttempt);
    response.set_maxcombinedreliablemessagesize(settings.maxCombinedReliableMessageSize);
    response.set_maxsentmessagequeuesize(settings.maxSentMessageQueueSize);
    response.set_minupdatetimeout(settings.minUpdateTimeout);
    response.set_disconnecttimeout(settings.disconnectTimeout);
}

// Wraps the callback that processes the back-end's answer. If the callback throws an exception, treats the report as
// failed, because the answer is unusable.
MatchResultCallback FailOnException(MatchResultCallback result, IMatchRemote::OnFailure failed) {
    return [result = std::move(result), failed = std::move(failed)](const protos::MatchEndedResponse& response) {
        try {
            result(response);
        } catch (const std::exception& error) {
            failed(error);
        }
    };
}

}  // namespace

MatchRouter::MatchRouter(const MatchRouterServices& services)
    : services(services),
      matchFactory(services.match),
      refusals(services.match.engine.time),
      disconnections(services.server.OnDisconnectedHandler.Add(
          [this](ConnectionId who, bool receivedAll) { LeaveMatch(who, receivedAll); })) {
    ListenToClients();
}

MatchRouter::~MatchRouter() {
    messages.clear();
    while (!matches.empty()) DestroyMatch(std::string(matches.begin()->first));
}

IBaseMatchServer* MatchRouter::FindMatch(const std::string& matchId) const {
    const auto found = matches.find(matchId);
    return found == matches.end() ? nullptr : found->second.get();
}

template <class Create>
protos::CreateMatchResponse MatchRouter::Answer(const std::string& matchId, const char* duplicate, Create create) {
    protos::CreateMatchResponse response;
    if (matches.contains(matchId)) {
        Logger::LogError(duplicate, matchId);
        response.set_code(PitayaCodes::Conflict);
        return response;
    }
    try {
        create();
    } catch (const std::exception& error) {
        Logger::LogError(error, "Match {matchId} could not be created", matchId);
        RemoveMatch(matchId);
        response.set_code(PitayaCodes::Internal);
        return response;
    }
    const Gameplay::GameRemoteConfig& remoteConfig = services.server.GameplayRemoteConfig();
    response.set_code(PitayaCodes::OK);
    response.set_maxttl(remoteConfig.MaxTTL);
    response.set_fixeddeltatime(remoteConfig.FixedDeltaTime);
    return response;
}

protos::CreateMatchResponse MatchRouter::ReceivedCreateMatch(MatchKind kind,
                                                             const Metagame::ServerMatchmakingData& matchmaking) {
    protos::CreateMatchResponse response =
        Answer(matchmaking.MatchId, Of(kind).duplicate, [&] { CreateMatch(kind, matchmaking); });
    if (Of(kind).tunesTransport && response.code() == PitayaCodes::OK) AddTransportTuning(response, services.settings);
    return response;
}

protos::CreateMatchResponse MatchRouter::ReceivedCreateBullseyeMatch(const BullseyeCreateMatchArg& match) {
    protos::CreateMatchResponse response =
        Answer(match.MatchId, "Bullseye Match {MatchId} already exists", [&] { CreateBullseyeMatch(match); });
    if (response.code() == PitayaCodes::OK) AddTransportTuning(response, services.settings);
    return response;
}

void MatchRouter::CreateMatch(MatchKind kind, const Metagame::ServerMatchmakingData& matchmaking) {
    const Gameplay::GameRemoteConfig& remoteConfig = services.server.GameplayRemoteConfig();
    const std::string matchId = matchmaking.MatchId;
    Metagame::ServerMatchData match = Metagame::CreateServerMatchData(
        matchmaking, Metagame::NumberPlayers(matchmaking),
        services.settings.matchSeed.value_or(Metagame::SeedFromClock()), 0, services.settings.region, Of(kind).forfeit);
    const SessionServices sessionServices{services.match, services.settings, services.server, services.metrics};
    const auto session = std::make_shared<MatchServer>(sessionServices, match, matchmaking.RoomIndex, remoteConfig);
    matches[matchId] = session;

    session->MatchResultParser = services.endHandlers.CreateOnlineEndMatchHandler(match);
    session->World = matchFactory.CreateServerMatch(remoteConfig, std::move(match), matchmaking.BotProfiles, *session,
                                                    services.addSystems);
    Host(session, session->World, services.endHandlers.CreateMatchExceptionHandler(*session, [this, matchId] {
        if (CancelMatch(matchId)) Logger::LogError("Match cancelled on exception: {matchId}", matchId);
    }));
    session->OnMatchEndedHandler = [this, kind](const MatchEndReport& report, MatchResultCallback result) {
        const IMatchRemote::OnFailure failed = WhenReportFails(report.MatchId, Of(kind).reportFailed);
        services.remote.MatchEnded(kind, report,
                                   FailOnException(WhenReported(report.MatchId, std::move(result)), failed), failed);
    };
    session->TriggerMatchTimeout([this, matchId] {
        if (CancelMatch(matchId)) Logger::LogError("Match cancelled on timeout: {matchId}", matchId);
    });
    for (const auto& bot : matchmaking.BotProfiles) {
        const ConnectionId connection = services.server.CreateBotConnection();
        connections[connection] = matchId;
        session->AddBot(bot->BotId, connection);
    }
    TakePlace(matchmaking.RoomIndex, matchId);
}

void MatchRouter::CreateBullseyeMatch(const BullseyeCreateMatchArg& match) {
    if (!services.createBullseyeWorld) throw std::logic_error("This server offers no Bullseye matches");
    const auto session =
        std::make_shared<BullseyeMatchServer>(services.match.engine, services.server, match, services.settings);
    matches[match.MatchId] = session;
    session->World = services.createBullseyeWorld(services.server.GameplayRemoteConfig(), *session, match.PlayerDeck);
    Host(session, session->World,
         services.endHandlers.CreateBullseyeMatchExceptionHandler(
             match.PlayerID, match.MatchId, [this, matchId = match.MatchId] {
                 if (CancelMatch(matchId)) {
                     Logger::LogError("Bullseye match cancelled on exception: {matchId}", matchId);
                 }
             }));
    session->OnMatchEndResult = [this, playerId = match.PlayerID, matchId = match.MatchId](
                                    int32_t score, const IMatchRemote::BullseyeResultCallback& result) {
        services.remote.BullseyeMatchEnded(
            playerId, matchId, score, WhenReported(matchId, result),
            WhenReportFails(matchId, "Bullseye match {matchId} cancelled on match end rpc failure"));
    };
    session->TriggerMatchTimeout([this, matchId = match.MatchId] {
        if (CancelMatch(matchId)) Logger::LogError("Bullseye match cancelled on timeout: {matchId}", matchId);
    });
    TakePlace(match.RoomIndex, match.MatchId);
}

void MatchRouter::Host(const std::shared_ptr<IBaseMatchServer>& session, const GameMatch& world,
                       std::unique_ptr<Gameplay::IMatchExceptionHandler> exceptionHandler) const {
    auto& loop = dynamic_cast<Gameplay::ServerGameLoopController&>(*world.GameLoop());
    loop.exceptionHandler = std::move(exceptionHandler);
    loop.Object().MoveTo(services.serverScene);
    // The match world is destroyed only at the end of the frame, and calls the session until then. So keep the session
    // alive as long as the world.
    world.Belongings().session = session;
}

void MatchRouter::TakePlace(int32_t roomIndex, const std::string& matchId) {
    places.insert(matchId);
    OnMatchCreated(roomIndex, matchId);
}

// The next functions end matches.

template <class Reply>
std::function<void(const Reply&)> MatchRouter::WhenReported(const std::string& matchId,
                                                            std::function<void(const Reply&)> result) {
    return [self = Platform::Ref<MatchRouter>(this), matchId, result = std::move(result)](const Reply& reply) {
        result(reply);
        if (self) self->OnReported(matchId);
    };
}

// Frees the match's slot. This must not happen before the back-end has the result, because the back-end sends returning
// players back to this match only while the slot is occupied.
void MatchRouter::OnReported(const std::string& matchId) {
    const IBaseMatchServer* session = FindMatch(matchId);
    if (!session) return;
    FreePlace(session->RoomIndex(), matchId);
    // Limit how long an ended match can exist. Bullseye matches need no limit, because each of them costs a ticket, so
    // nobody can fill a server with them.
    if (const MatchServer* match = FindTwoPlayerMatch(matchId)) {
        services.match.engine.tweens.Wait(LongestStay, [this, matchId] { DestroyMatch(matchId); }).SetObject(*match);
    }
    if (isFinishing) DestroyEndedMatchSoon(matchId);
    DestroyWhenLeft(matchId);  // in case everybody has left already
}

void MatchRouter::Finish() {
    if (std::exchange(isFinishing, true)) return;
    for (const auto& [matchId, match] : matches)
        if (!places.contains(matchId)) DestroyEndedMatchSoon(matchId);
}

void MatchRouter::DestroyEndedMatchSoon(const std::string& matchId, float waited) {
    const auto end = [this, matchId, waited] {
        const IBaseMatchServer* match = FindMatch(matchId);
        const bool isAwaited = match && match->OwesResult() && waited < ResultPatience;
        isAwaited ? DestroyEndedMatchSoon(matchId, waited + LastStay) : DestroyMatch(matchId);
    };
    services.match.engine.tweens.Wait(LastStay, end).SetObject(*this);
}

void MatchRouter::FreePlace(int32_t roomIndex, const std::string& matchId) {
    if (places.erase(matchId) > 0) OnMatchDestroyed(roomIndex, matchId);
}

IMatchRemote::OnFailure MatchRouter::WhenReportFails(const std::string& matchId, const char* reason) {
    return Platform::WhileAlive(this, [this, matchId, reason](const std::exception& error) {
        if (CancelMatch(matchId)) Logger::LogError(error, reason, matchId);
    });
}

bool MatchRouter::CancelMatch(const std::string& matchId) {
    IBaseMatchServer* session = FindMatch(matchId);
    if (!session) return false;
    const std::vector<std::string> absent = session->Absent();
    session->CancelMatch();
    DestroyMatch(matchId);
    ReportCancelled(matchId, absent);
    return true;
}

void MatchRouter::CancelAllMatches() {
    for (const std::string& matchId : std::set(places)) {
        FindMatch(matchId)->CancelMatch();
        DestroyMatch(matchId);
        ReportCancelled(matchId);
    }
}

void MatchRouter::ReportCancelled(const std::string& matchId, const std::vector<std::string>& absent) {
    services.remote.MatchCancelled(matchId, absent, [matchId](const std::exception& error) {
        Logger::LogError(error, "Failed to notify match {matchId} should have been cancelled to game server.", matchId);
    });
}

void MatchRouter::DestroyMatch(const std::string& matchId) {
    if (const auto session = RemoveMatch(matchId)) FreePlace(session->RoomIndex(), matchId);
}

std::shared_ptr<IBaseMatchServer> MatchRouter::RemoveMatch(const std::string& matchId) {
    std::erase_if(connections, [&](const auto& entry) {
        const auto& [connection, match] = entry;
        if (match != matchId) return false;
        if (connection < NoConnection) {
            services.server.Disconnect(connection);  // removes a bot, which has a negative id
        } else {
            services.server.SetStanding(connection, Net::Standing::Stranger);
        }
        return true;
    });
    const auto node = matches.extract(matchId);
    if (!node) return nullptr;
    node.mapped()->Cleanup();
    return node.mapped();
}

void MatchRouter::LeaveMatch(ConnectionId connection, bool receivedAll) {
    const auto node = connections.extract(connection);
    if (!node) return;
    const std::string& matchId = node.mapped();
    IBaseMatchServer* session = FindMatch(matchId);
    if (!session) return;
    session->RemoveConnection(connection, receivedAll);
    DestroyWhenLeft(matchId);
}

void MatchRouter::DestroyWhenLeft(const std::string& matchId) {
    IBaseMatchServer* session = FindMatch(matchId);
    if (!session || !session->CanBeDestroyed()) return;
    const bool ended = session->Ended();
    if (ended && !session->OwesResult()) return DestroyMatch(matchId);
    const float patience = ended ? ResultPatience : services.settings.matchAutoForfeitTimeout + 1.0f;
    session->StartDestroyTimer(patience, [this, matchId, ended] {
        const IBaseMatchServer* left = FindMatch(matchId);
        if (!ended && left && left->Ended()) return DestroyWhenLeft(matchId);  // a forfeit has ended the match
        DestroyMatch(matchId);
        if (!ended) ReportCancelled(matchId);
    });
}

}  // namespace Server
