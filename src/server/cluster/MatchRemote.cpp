/*
 * Carries messages between matches and the back-end in both directions. A report goes from Send to
 * Attempt, which blocks a thread of `callers` during the RPC, retries with growing pauses, and
 * finally dispatches the outcome to the main thread. A request arrives through a handler that
 * Listen registered, moves to the main thread, passes Prepare, and is answered there. Tasks on the
 * main thread check `life` before they touch this object, and `calls` counts the reports that are
 * being sent or whose outcome is still to be delivered.
 */
#include "server/cluster/MatchRemote.h"

#include <boost/asio/post.hpp>
#include <boost/asio/steady_timer.hpp>

#include "core/net/PitayaCodes.h"
#include "platform/data/DataError.h"
#include "server/tennis-protos/bullseye_match_ended.pb.h"
#include "server/tennis-protos/bullseye_match_ended_result.pb.h"
#include "server/tennis-protos/create_match.pb.h"
#include "server/tennis-protos/create_match_response.pb.h"
#include "server/tennis-protos/match_cancelled.pb.h"
#include "server/tennis-protos/match_ended.pb.h"
#include "server/tennis-protos/simple_response.pb.h"

namespace Server {

namespace {

// Takes the first player of team A and ignores any others. The DataError for an empty team ends up
// in Listen, which answers the back-end with BadRequest.
BullseyeCreateMatchArg ReadBullseyeMatch(const protos::CreateMatchArg& argument) {
    if (argument.teama().empty()) throw Platform::DataError("the match has no player");
    const protos::TeamPlayer& player = argument.teama(0);
    BullseyeCreateMatchArg match{.AccessToken = player.accesstoken(),
                                 .MatchId = argument.matchid(),
                                 .RoomIndex = argument.roomindex(),
                                 .PlayerID = player.privateid(),
                                 .PublicID = player.publicid(),
                                 .PlayerDeck = {}};
    for (const protos::TeamPlayerItem& item : player.items()) match.PlayerDeck.push_back(item.id());
    return match;
}

void Write(const IndividualMatchStats& stats, protos::IndividualMatchStats& target) {
    target.set_serverwinner(stats.serverWinner);
    target.set_volleywinner(stats.volleyWinner);
    target.set_backhandwinner(stats.backhandWinner);
    target.set_forehandwinner(stats.forehandWinner);
    target.set_longcatchwonrally(stats.longcatchWonRally);
    target.set_quickcatchwonrally(stats.quickCatchWonRally);
    target.set_powerbuffwonrally(stats.powerBuffWonRally);
}

// `side.Player` is dereferenced without a check, so both sides of a report need a player, even one
// who forfeited.
void Write(const MatchEndReport::Side& side, protos::MatchEndedTeamPlayer& target) {
    const Gameplay::PlayerServerMatchmakingProfile& player = *side.Player;
    target.set_privateid(player.PlayerPrivateId);
    target.set_publicid(player.PlayerId);
    target.set_name(player.Name);
    target.set_tourid(player.TourId);
    target.set_trophies(player.Trophies);
    for (const Metagame::ServerItem& item : player.EquippedItems) {
        protos::MatchEndedTeamPlayerItem& written = *target.add_items();
        written.set_id(item.Id);
        written.set_level(item.Level);
    }
    for (const std::string& group : player.AbGroups) target.add_abgroups(group);
    target.set_consumablepackid(player.ConsumablePackId);
    target.set_botskill(player.BotSkill);
    Write(side.Stats, *target.mutable_stats());
}

}  // namespace

// The state of one report, handed from attempt to attempt through a shared_ptr, because the
// handlers that carry it must be copyable or outlive the calling function.
template <class Reply>
struct MatchRemote::Report {
    // Not copied, so it must point to a string that lives as long as the program, such as a
    // literal.
    const char* route;
    std::string argument;
    // Set once in Send and not moved by retries, so it limits the whole report rather than a
    // single attempt.
    std::chrono::steady_clock::time_point deadline;
    std::function<void(const Reply&)> success;
    OnFailure failure;
    std::chrono::milliseconds delay{100};
};

// Joining here, and not in the destructor of `callers`, matters: `life` is declared after
// `callers` and so is destroyed before it, while a running Attempt still reads `life`.
MatchRemote::~MatchRemote() {
    callers.stop();
    callers.join();
}

template <class Reply>
void MatchRemote::Send(const char* route, std::string argument, std::chrono::milliseconds until,
                       std::function<void(const Reply&)> success, OnFailure failure) {
    auto report = std::make_shared<Report<Reply>>(route, std::move(argument), std::chrono::steady_clock::now() + until,
                                                  std::move(success), std::move(failure));
    // Counted before posting, so that IsCalling is already true when Send returns.
    ++calls;
    boost::asio::post(callers, [this, report = std::move(report)]() mutable { Attempt(std::move(report)); });
}

template <class Reply>
void MatchRemote::Attempt(std::shared_ptr<Report<Reply>> report) {
    std::optional<Reply> answer;
    std::string error;
    // RPC runs its callbacks before it returns, so they can safely write to these locals by
    // reference.
    cluster.RPC<Reply>(
        report->route, report->argument,
        [&](const Reply& reply) {
            // Not all reply types have a code. For those without one, this check is left out at
            // compile time, and any readable reply counts as an answer.
            if constexpr (requires { reply.code(); }) {
                const std::string& code = reply.code();
                // An empty code counts as success. For another code than 200, the exception makes
                // RPC run the failure callback, so `answer` stays empty and the report is retried
                // just as if the call had failed.
                if (!code.empty() && !PitayaCodes::Is(code, 200))
                    throw Cluster::ClusterError("the back-end answers " + code);
            }
            answer = reply;
        },
        [&](const std::exception& failure) { error = failure.what(); });
    // Retries only if the next attempt would start before the deadline. With a limit of 0 ms, as
    // in MatchCancelled, this is false at once, so there is exactly one attempt.
    if (!answer && std::chrono::steady_clock::now() + report->delay < report->deadline) {
        // The timer must not outlive `callers`. So don't store it in the report, which might still be on its way to the
        // main thread when `callers` is destroyed.
        const auto timer = std::make_shared<boost::asio::steady_timer>(callers, report->delay);
        // Changed after the timer has taken the old value. The pauses are thus 100 ms, 200 ms, 400
        // ms and so on up to 12.8 s, and then 15 s each, because 25.6 s exceeds the limit.
        report->delay = std::min<std::chrono::milliseconds>(2 * report->delay, std::chrono::seconds(15));
        // The handler holds the timer itself, since destroying the timer would cancel the wait.
        timer->async_wait([this, report = std::move(report), timer](const boost::system::error_code& stopped) mutable {
            if (stopped) return;
            ++calls;
            Attempt(std::move(report));
        });
        // The pause doesn't count as calling. The handler adds its own call again, and if it does
        // so on another thread before this line runs, the count is briefly too high but never too
        // low.
        --calls;
        return;
    }
    dispatcher.Dispatch(
        [this, life = std::weak_ptr(life), report = std::move(report), answer = std::move(answer), error] {
            // Must come first, because the MatchRemote may have been destroyed while this task was
            // queued. In that case neither callback runs.
            if (life.expired()) return;
            // Lowered before the callbacks, so that IsCalling no longer includes this report when
            // they run.
            --calls;
            try {
                // Thrown so that a failed report and an exception from `success` take the same
                // path. `failure` can therefore run after `success` has done part of its work.
                if (!answer) throw Cluster::ClusterError(error);
                if (report->success) report->success(*answer);
            } catch (const std::exception& failure) {
                if (report->failure) report->failure(failure);
            }
        });
}

// Bot matches are created with the same kind as their counterparts against people. The lambdas
// read the actions when a request arrives; if one isn't set, calling it throws an exception, which
// Listen answers with Internal.
bool MatchRemote::StartListening() {
    const auto createAs = [this](MatchKind kind) {
        return [this, kind](const protos::CreateMatchArg& argument) {
            return CreateMatchAction(kind, readMatchmaking(argument));
        };
    };
    try {
        Listen("createMatch", createAs(MatchKind::Tour));
        Listen("createBotMatch", createAs(MatchKind::Tour));
        Listen("createTournamentMatch", createAs(MatchKind::Tournament));
        Listen("createTournamentBotMatch", createAs(MatchKind::Tournament));
        Listen("createFriendMatch", createAs(MatchKind::Friend));
        Listen("createBullseyeMatch", [this](const protos::CreateMatchArg& argument) {
            return CreateBullseyeMatchAction(ReadBullseyeMatch(argument));
        });
        return true;
    } catch (const std::exception& error) {
        Logger::LogError(error, "Failed to register pitaya server remotes!");
        return false;
    }
}

// Wraps `create` so that its exceptions become response codes: BadRequest if the request's data is
// invalid, Internal for other errors. DataError has to be caught first, or the general handler
// would take it.
void MatchRemote::Listen(const char* method, Create create) {
    const auto onMainThread = [create = std::move(create)](const protos::CreateMatchArg& argument,
                                                           const Cluster::Answer& answer) {
        protos::CreateMatchResponse response;
        try {
            response = create(argument);
        } catch (const Platform::DataError& error) {
            Logger::LogError(error, "The request for the match {matchId} is invalid", argument.matchid());
            response.set_code(PitayaCodes::BadRequest);
        } catch (const std::exception& error) {
            Logger::LogError(error, "Match {matchId} could not be created", argument.matchid());
            response.set_code(PitayaCodes::Internal);
        }
        answer.Give(response);
    };
    // The cluster outlives this object and keeps the handler. So the handler has its own copy of
    // the dispatcher, and `life` is checked on the main thread before Prepare is used.
    cluster.Remotes().Add<protos::CreateMatchArg>(
        std::string("game.gameRemote.") + method,
        [this, dispatcher = dispatcher, life = std::weak_ptr(life), onMainThread](
            const protos::CreateMatchArg& argument, const Cluster::Answer& answer) {
            dispatcher.Dispatch([=, this] {
                // The inner lambda copies the request and the answer, so Prepare may call `ready`
                // after this task has ended.
                if (!life.expired()) Prepare(argument, [=] { onMainThread(argument, answer); });
            });
        });
}

void MatchRemote::MatchEnded(MatchKind kind, const MatchEndReport& report, MatchResultCallback success,
                             OnFailure failure) {
    // Indexed by the numeric value of MatchKind, so the order must match the enumerators, and a
    // new kind needs its own route here.
    static constexpr const char* Routes[] = {"metagame.matchmakingRemote.matchEnded",
                                             "metagame.eventsRemote.tournamentMatchEnded",
                                             "metagame.matchmakingRemote.friendMatchEnded"};
    protos::MatchEndedArg argument;
    argument.set_matchid(report.MatchId);
    argument.set_winnerpoints(report.Winner.Points);
    argument.set_loserpoints(report.Loser.Points);
    argument.set_replayurl(report.ReplayUrl);
    argument.set_gameplayversion(version);
    for (const std::string& forfeiter : report.ForfeiterIds) argument.add_forfeiterpublicids(forfeiter);
    Write(report.Winner, *argument.add_winnerteam());
    Write(report.Loser, *argument.add_loserteam());
    argument.set_rematchcount(report.RematchCount);
    Send<protos::MatchEndedResponse>(Routes[static_cast<size_t>(kind)], argument.SerializeAsString(), patience,
                                     std::move(success), std::move(failure));
}

void MatchRemote::BullseyeMatchEnded(const std::string& playerId, const std::string& matchId, int32_t score,
                                     BullseyeResultCallback success, OnFailure failure) {
    protos::BullseyeMatchEndedArg argument;
    argument.set_playerid(playerId);
    argument.set_matchid(matchId);
    argument.set_score(static_cast<uint32_t>(score));
    Send<protos::BullseyeMatchEndedResult>("metagame.eventsRemote.bullseyeMatchEnded", argument.SerializeAsString(),
                                           patience, std::move(success), std::move(failure));
}

void MatchRemote::MatchCancelled(const std::string& matchId, const std::vector<std::string>& absent,
                                 OnFailure failure) {
    protos::MatchCancelledArg argument;
    argument.set_matchid(matchId);
    argument.mutable_absentpublicids()->Assign(absent.begin(), absent.end());
    // Zero patience means a single attempt. As there is no success callback, the caller hears only
    // of a failure.
    Send<protos::SimpleResponse>("metagame.matchmakingRemote.matchCancelled", argument.SerializeAsString(),
                                 std::chrono::milliseconds(0), nullptr, std::move(failure));
}

}  // namespace Server
