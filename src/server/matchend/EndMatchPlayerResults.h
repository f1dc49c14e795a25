#pragma once

#include "core/util/OrderedMap.h"
#include "match/data/MatchData.h"
#include "net/messages/MatchResultMessages.h"

namespace protos {
class MatchEndedResponse;
}

namespace Gameplay {

// Returns each player's gains and losses from a match, by public id. Throws a DataError if a player is missing in the
// back-end's answer.
Utils::OrderedMap<std::string, Server::EndMatchPlayerResult> EndMatchPlayerResults(
    const Metagame::ServerMatchData& match, const protos::MatchEndedResponse& response,
    const std::map<Team, int32_t>& scores);

}  // namespace Gameplay
