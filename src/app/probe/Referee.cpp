/*
 * Stands in for a game server in the cluster: it serves four routes that create matches, and turns
 * each request into a report of a finished match. The handlers only queue their work on `io`,
 * which a single thread runs, so requests are dealt with one after another. For each request, that
 * thread first reports the result to the metagame server and then answers the caller.
 */
#include "app/probe/Referee.h"

#include <boost/asio/post.hpp>
#include <boost/asio/steady_timer.hpp>

#include "core/logging/Logger.h"
#include "core/net/PitayaCodes.h"
#include "server/tennis-protos/create_match_response.pb.h"
#include "server/tennis-protos/match_ended.pb.h"

namespace App {

namespace {

// Each pair holds the route served here and the route called when that match ends. Both tournament
// routes report to `eventsRemote`, the others to `matchmakingRemote`.
constexpr std::pair<const char*, const char*> Routes[] = {
    {"game.gameRemote.createMatch", "metagame.matchmakingRemote.matchEnded"},
    {"game.gameRemote.createBotMatch", "metagame.matchmakingRemote.matchEnded"},
    {"game.gameRemote.createTournamentMatch", "metagame.eventsRemote.tournamentMatchEnded"},
    {"game.gameRemote.createTournamentBotMatch", "metagame.eventsRemote.tournamentMatchEnded"},
};

void Write(const protos::TeamPlayer& player, protos::MatchEndedTeamPlayer& target) {
    target.set_publicid(player.publicid());
    target.set_name(player.name());
    target.set_trophies(player.trophies());
    target.set_tourid(player.tourid());
    for (const auto& item : player.items()) {
        auto& played = *target.add_items();
        played.set_id(item.id());
        played.set_level(item.level());
    }
}

}  // namespace

Referee::Referee(const Cluster::JoinCluster& join) {
    for (const auto& [asked, told] : Routes) {
        remotes->Add<protos::CreateMatchArg>(
            asked, [this, told](const protos::CreateMatchArg& match, const Cluster::Answer& answer) {
                // The work gets its own copies of the request and the answer, because the handler
                // returns before the thread gets to them.
                boost::asio::post(io, [this, match, told, answer] {
                    End(match, told);
                    protos::CreateMatchResponse response;
                    response.set_code(Server::PitayaCodes::OK);
                    response.set_fixeddeltatime(0.05f);
                    answer.Give(response);
                });
            });
    }
    cluster = join({{.id = Id, .type = "game"}, remotes, {"metagame"}});
    thread = std::thread([this] {
        // Without the work guard, `run` would return as soon as the queue is empty, and later
        // requests would never be handled.
        const auto work = boost::asio::make_work_guard(io);
        io.run();
    });
}

Referee::~Referee() {
    remotes->Close();
    // After this, `run` returns once the request in progress is done, and requests still in the
    // queue get no answer. The join has to follow, because destroying a joinable thread terminates
    // the program.
    io.stop();
    thread.join();
}

void Referee::End(const protos::CreateMatchArg& match, const std::string& route) {
    protos::MatchEndedArg report;
    report.set_matchid(match.matchid());
    report.set_winnerpoints(7);
    report.set_loserpoints(3);
    // Both teams need at least one player. Only the first of each is reported.
    Write(match.teama(0), *report.add_winnerteam());
    Write(match.teamb(0), *report.add_loserteam());
    try {
        // A failed report is only logged, so the caller still gets the code OK for its match.
        cluster->Call<protos::MatchEndedResponse>("backend", route, report);
    } catch (const Cluster::ClusterError& error) {
        Logger::LogError(error, "Cannot report the end of the match {MatchId}", match.matchid());
    }
}

}  // namespace App
