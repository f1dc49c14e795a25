#pragma once

#include "core/util/OrderedMap.h"
#include "match/data/MatchData.h"
#include "net/messages/MatchResultMessages.h"

namespace protos {
class MatchEndedResponse;
}

namespace Gameplay {

// What the match brought to each player, by public id. Throws a DataError when the back-end's answer lacks one.
Utils::OrderedMap<std::string, Server::EndMatchPlayerResult> EndMatchPlayerResults(
    const Metagame::ServerMatchData& match, const protos::MatchEndedResponse& response,
    const std::map<Team, int32_t>& scores);

}  // namespace Gameplay
