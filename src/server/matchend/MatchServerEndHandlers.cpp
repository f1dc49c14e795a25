/*
 * Builds the names of replay files and implements three ways to end a match: store the replay and
 * return an empty result, store it and return the players' results, or do neither. The online
 * handler inherits the upload from the empty one and replaces only Parse.
 */
#include "server/matchend/MatchServerEndHandlers.h"

#include <algorithm>

#include "match/replay/ReplaySerializerUtil.h"
#include "net/messages/MatchResultMessages.h"
#include "platform/data/DataError.h"
#include "server/matchend/EndMatchPlayerResults.h"

namespace Gameplay {

// Accepts only safe characters, because the name becomes part of a URL and of a path.
std::string ReplayFileName(const std::string& matchId, const char* suffix) {
    // Unlike std::isalnum, these ranges don't depend on the locale. Dots and slashes fail the
    // test, so "../m1" is refused.
    const auto isSafe = [](char c) {
        return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '-' || c == '_';
    };
    if (matchId.empty() || !std::ranges::all_of(matchId, isSafe)) {
        throw Platform::DataError("The match id " + matchId + " cannot be part of a file name");
    }
    // The suffix isn't checked, so callers must pass only characters that suit a file name.
    return matchId + suffix + ".dkr";
}

std::string EmptyMatchServerEndHandler::UploadReplay(const std::string& matchId, const ReplayInfo& replay) {
    // If the id is refused, the exception leaves this method before anything is uploaded.
    return uploader.Upload(ReplayFileName(matchId), ReplaySerializerUtil::Serialize(replay));
}

Server::MatchEndedMessage EmptyMatchServerEndHandler::Parse(const protos::MatchEndedResponse&,
                                                            const std::map<Team, int32_t>&) {
    return {};
}

Server::MatchEndedMessage OnlineMatchServerEndHandler::Parse(const protos::MatchEndedResponse& response,
                                                             const std::map<Team, int32_t>& scores) {
    return {EndMatchPlayerResults(match, response, scores)};
}

std::string NullOnlineMatchServerEndHandler::UploadReplay(const std::string&, const ReplayInfo&) { return {}; }

Server::MatchEndedMessage NullOnlineMatchServerEndHandler::Parse(const protos::MatchEndedResponse&,
                                                                 const std::map<Team, int32_t>&) {
    return {};
}

}  // namespace Gameplay
