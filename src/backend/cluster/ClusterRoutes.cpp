/*
 * Registers the calls with which match servers fetch configuration files and report ended or
 * cancelled matches. Each call is posted to io, runs there within a database transaction and is
 * answered after the commit, or with the error if something throws. Reports update the match book,
 * while the shared leave step frees both players. The handlers keep references to the objects
 * passed in, so these must outlive the routes.
 */
#include "backend/cluster/ClusterRoutes.h"

#include <algorithm>
#include <boost/asio/post.hpp>

#include "core/logging/ExceptionReports.h"
#include "core/net/PitayaCodes.h"
#include "server/tennis-protos/bullseye_match_ended.pb.h"
#include "server/tennis-protos/bullseye_match_ended_result.pb.h"
#include "server/tennis-protos/match_cancelled.pb.h"
#include "server/tennis-protos/match_ended.pb.h"
#include "server/tennis-protos/metagame.pb.h"
#include "server/tennis-protos/simple_response.pb.h"

namespace Backend {

namespace Codes = Server::PitayaCodes;

namespace {

// The response as a whole is OK even if a file is missing, because each requested file gets its
// own code. The caller sends the hash of the copy it has: an equal hash yields NotModified without
// content, a different one yields the content and its current hash.
protos::MetagameGetResponse GetConfigs(const ConfigFiles& configs, const protos::MetagameGetArg& argument) {
    protos::MetagameGetResponse response;
    response.set_code(Codes::OK);
    for (const auto& [name, hash] : argument.files()) {
        protos::MetagameGetResponseFile& answer = (*response.mutable_payload()->mutable_files())[name];
        const auto file = configs.Find(name);
        if (!file) {
            answer.set_code(Codes::NotFound);
        } else if (file->hash == hash) {
            answer.set_code(Codes::NotModified);
        } else {
            answer.set_code(Codes::OK);
            answer.set_content(file->content);
            answer.set_hash(file->hash);
        }
    }
    return response;
}

}  // namespace

void AddClusterRoutes(Cluster::Remotes& remotes, boost::asio::io_context& io, const ConfigFiles& configs,
                      Database& database, MatchBook& book, Absences& absences, Sessions& sessions) {
    // Marks both players of a match as available again. `spoilers` are the players who spoiled the match, because they
    // didn't show up or gave up before the first point. If there are any, records the spoiled match for both players
    // (see Absences), unless it was a match between friends.
    const auto leave = [&](const std::string& matchId, const std::vector<std::string>& spoilers = {}) {
        const auto match = book.Find(matchId);
        if (!match) return;
        for (const std::string& player : {match->playerA, match->playerB}) {
            sessions.SetStatus(player, Sessions::Status::Online);
            // Both players are noted: if only B is a spoiler, A is noted with false and B with
            // true.
            if (!spoilers.empty() && match->kind != MatchKind::Friend)
                absences.NoteSpoilt(player, std::ranges::find(spoilers, player) != spoilers.end(), configs.Now());
        }
    };
    const auto add = [&]<class Argument, class Method>(const char* route, const Argument&, Method method) {
        remotes.Add<Argument>(route, [&io, &database, method](const Argument& argument, const Cluster::Answer& answer) {
            // This work runs after the callback has returned, so it needs its own copies of
            // argument, answer and method.
            boost::asio::post(io, [=, &database] {
                try {
                    Transaction transaction(database);
                    const auto reply = method(argument);
                    // Committing before answering ensures that a match server isn't told of
                    // success for changes that weren't stored. If method throws, the commit is
                    // skipped.
                    transaction.Commit();
                    answer.Give(reply);
                } catch (const std::exception& error) {
                    Marrowvale::LogException(error, "A match server's call has failed");
                    answer.Fail(error.what());
                }
            });
        });
    };
    const auto end = [&book, leave](MatchKind kind) {
        return [&book, leave, kind](const protos::MatchEndedArg& report) {
            auto response = book.End(report, kind);
            std::vector<std::string> spoilers;
            // At 0:0, those who forfeited become spoilers. At 1:0 the list stays empty, so leave
            // only resets the players' status.
            if (report.winnerpoints() + report.loserpoints() == 0)
                spoilers.assign(report.forfeiterpublicids().begin(), report.forfeiterpublicids().end());
            leave(report.matchid(), spoilers);
            return response;
        };
    };
    add("metagame.metagameRemote.get", protos::MetagameGetArg(),
        [&configs](const auto& argument) { return GetConfigs(configs, argument); });
    add("metagame.matchmakingRemote.matchEnded", protos::MatchEndedArg(), end(MatchKind::Tour));
    add("metagame.eventsRemote.tournamentMatchEnded", protos::MatchEndedArg(), end(MatchKind::Tournament));
    add("metagame.matchmakingRemote.friendMatchEnded", protos::MatchEndedArg(), end(MatchKind::Friend));
    add("metagame.eventsRemote.bullseyeMatchEnded", protos::BullseyeMatchEndedArg(),
        [&book, leave](const auto& report) {
            auto result = book.End(report);
            leave(report.matchid());
            return result;
        });
    // The handler copies leave, a local variable that no longer exists when a report arrives.
    add("metagame.matchmakingRemote.matchCancelled", protos::MatchCancelledArg(), [&, leave](const auto& report) {
        // If the match server took too long to create the match, the players were never invited. So don't blame them
        // for not joining.
        if (!book.InvitationTo(report.matchid()).empty()) {
            const auto& absent = report.absentpublicids();
            // Absence is noted for matches of every kind, even between friends, where leave
            // records no spoiled match.
            for (const std::string& publicId : absent) absences.Note(publicId, configs.Now());
            leave(report.matchid(), {absent.begin(), absent.end()});
        }
        book.Cancel(report.matchid());
        protos::SimpleResponse response;
        response.set_code(Codes::OK);
        return response;
    });
}

}  // namespace Backend
