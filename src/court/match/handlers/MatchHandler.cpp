#include "court/match/handlers/MatchHandler.h"

#include <algorithm>
#include <functional>

#include "core/logging/ExceptionReports.h"
#include "core/logging/Logger.h"
#include "court/match/debugging/PhysicsStatsOverrideUtil.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "net/messages/SessionMessages.h"
#include "platform/data/DataError.h"
#include "platform/scene/WhileAlive.h"
#include "ui/wireframe/SceneWireframe.h"
#include "ui/wireframe/UIConnectionUIHandler.h"

namespace Gameplay {

using Platform::WhileAlive;

namespace {

constexpr const char* Requester = "match_client";  // identifies the match's loading screen and connection popups

}  // namespace

MatchHandler::MatchHandler(MatchHandlerServices given)
    : services(std::move(given)), loading(services.wireframe.ShowLoading()) {
    IGameplayClient& client = services.client;
    client.OnMatchStarted(WhileAlive(this, std::bind_front(&MatchHandler::OnStartMatch, this)));
    client.OnMatchEnded(WhileAlive(this, std::bind_front(&MatchHandler::OnMatchEnded, this)));
    client.OnMatchCancelled(WhileAlive(this, std::bind_front(&MatchHandler::OnCancelMatch, this)));
    connection.push_back(client.OnUnableToReconnectHandler.Add([this] { OnUnableToReconnect(); }));
    connection.push_back(client.OnReconnectedHandler.Add([this] { OnReconnected(); }));
    connection.push_back(client.OnConnectErrorHandler.Add([this] { OnConnectError(); }));
    connection.push_back(client.OnDisconnectedHandler.Add([this] { OnDisconnect(); }));
}

void MatchHandler::OnStartMatch(const Server::StartMatchMessage& message) {
    if (std::exchange(matchStarted, true)) return;  // the match server repeats this message after a reconnect
    services.coroutines.DispatchAsync([loading = loading] { loading.End(); }, 0.0f);
    services.world.Start();
    services.monitor.Start("gamePlay");
    for (const auto& [playerId, stats] : message.StatsOverrides) OverrideStats(playerId, stats);
}

// Replaces the attributes that a player gets from their cards with the values that the match server uses for this
// player.
void MatchHandler::OverrideStats(int16_t playerId, const std::string& stats) const {
    try {
        PhysicsStatsOverrideUtil::OverrideStats(services.world, playerId, stats);
    } catch (const Platform::DataError& error) {
        Marrowvale::LogException(error, "Could not override the attributes of player " + std::to_string(playerId));
    }
}

void MatchHandler::OnMatchEnded(const Server::MatchEndedMessage& message) {
    const MatchResults& results = message.Result;
    connection.clear();
    // After the match, the client still reconnects if the connection is lost, because the opponent may send emoji. But
    // the match server will delete the match, and the client only stops trying if this event has a listener. So add one
    // that does nothing.
    connection.push_back(services.client.OnUnableToReconnectHandler.Add([] {}));
    matchEnded = true;
    services.monitor.Complete();
    const bool isFriendlyServer = results.size() == 0;  // a match server without a back-end sends no results
    if (!isFriendlyServer) {
        ReportCurrencies(results);  // report first, while the caches still have the old values
        if (rewardHandler) rewardHandler->HandleReward(results);
    }
    services.screen.ShowResults(results);
    if (isFriendlyServer) {
        ShowTapToContinue();
    } else {
        MatchEndRequests(results);
    }
    ReportWaitTimes();
}

void MatchHandler::ReportCurrencies(const MatchResults& results) const {
    try {
        const auto& [own, opponent, won] = OwnAndOpponent(results, services.publicId);
        services.analytics.CurrencyReSyncEvent(
            {own.TourId, own.TrophiesDelta, own.SoftCurrencyDelta, own.HardCurrencyDelta},
            {own.TourId, own.Trophies, own.SoftCurrency, own.HardCurrency}, won);
    } catch (const std::exception& error) {
        Marrowvale::LogException(error, "CurrencyResyncEvent");
    }
}

// Sends the requests that follow a match. The player who earns more coins counts as the winner, regardless of the
// score.
void MatchHandler::MatchEndRequests(const MatchResults& results) {
    const auto& [own, opponent, _] = OwnAndOpponent(results, services.publicId);
    IMatchAftermath& aftermath = services.aftermath;
    if (own.Offer.HasOffer()) aftermath.RequestPresentDoubleOfferLoss();
    if (own.SoftCurrencyDelta > opponent.SoftCurrencyDelta) {
        if (aftermath.ShouldPresentRating()) aftermath.RequestPresentRating();
        aftermath.ForgetPresentLeagueRankUpRequest();
        aftermath.GetTopnLeague(WhileAlive(this, std::bind_front(&MatchHandler::OnLeagueRanking, this)),
                                WhileAlive(this, [this] { ShowTapToContinue(); }));
    } else {
        aftermath.ForgetPresentRating();
        ShowTapToContinue();
    }
    aftermath.RefreshShop();
    aftermath.RefreshTournament();
}

// Announces the player's new league rank if they have moved up. Rank 1 is the best.
void MatchHandler::OnLeagueRanking(const Metagame::LeagueRankingInfo& ranking) {
    const auto me = std::ranges::find_if(ranking.Entries, &Metagame::LeaguePlayerEntry::IsPlayer);
    const int32_t oldRank = services.aftermath.GetOldLeagueRank();
    const int32_t newRank = me == ranking.Entries.end() ? 0 : me->Rank;
    if (newRank > 0 && newRank < oldRank) services.aftermath.RequestPresentLeagueRankUp(ranking, oldRank, newRank);
    ShowTapToContinue();
}

void MatchHandler::ReportWaitTimes() {
    services.analytics.ReceivePositionWaitTime(services.waitTimer.Samples());
    services.waitTimer.Clear();
}

void MatchHandler::OnCancelMatch(const Server::CancelMatchMessage&) {
    services.aftermath.RequestPresentMatchWarning("match_server_canceled");
    Cancel();
}

void MatchHandler::Cancel() {
    if (matchEnded) {
        Logger::LogError("MatchHandler::CancelMatch but matchEnded.");
        return;
    }
    connection.clear();
    ReportWaitTimes();  // report first, while the analytics still know the match
    services.analytics.MatchCancelled();
    services.wireframe.DismissLoading(Requester);
    loading.End();
    services.cancel();
}

void MatchHandler::OnDisconnect() {
    services.analytics.UserDisconnectedFromMatch();
    ReportWaitTimes();
    services.wireframe.PresentLoadingView(Requester);
}

void MatchHandler::OnReconnected() {
    services.analytics.UserReconnectedToMatch();
    services.wireframe.DismissLoading(Requester);
    if (!matchStarted) services.client.SendReadyForMatch();  // the server then repeats the start message
}

void MatchHandler::OnUnableToReconnect() {
    Logger::LogError("MatchHandler::OnUnableToReconnect");
    Exit(true);
}

// Offers to reconnect. After more than MaximumConnectionRetries failures, shows an error and leaves the match.
void MatchHandler::OnConnectError() {
    if (services.client.NeedRestart()) {
        services.analytics.GameplayNeedRestart();
        Exit(true);
    } else if (services.client.JoinMatchConnectionRetries() > MaximumConnectionRetries) {
        services.connections.PresentDisconnectedError(Requester, WhileAlive(this, [this] { Exit(false); }));
    } else {
        const auto drop = WhileAlive(this, [this] { services.client.ForceDisconnect(true); });
        const auto wait = [this, drop] { services.coroutines.DispatchAsync(drop, ReconnectDelayTimeInSeconds); };
        services.connections.PresentConnectionError(Requester, WhileAlive(this, wait));
    }
}

void MatchHandler::Exit(bool restart) {
    services.wireframe.DismissLoading(Requester);
    if (services.exit) services.exit(restart);
}

void MatchHandler::OnApplicationPause(bool paused) {
    if (matchEnded) {
        services.client.StopLatencyMonitor();
        services.monitor.Complete();
    } else if (paused) {
        services.client.Disconnect(true);
        services.analytics.UserMinimizedMatch();
    } else {
        services.client.ForceDisconnect(true);  // makes the client reconnect and rejoin the match
    }
}

}  // namespace Gameplay
