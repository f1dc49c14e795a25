#pragma once

#include "match/data/MatchData.h"
#include "match/replay/ReplayInfo.h"

namespace Metagame {

// Returns the part of a match's data that its replay stores.
Gameplay::BasicMatchInfo CreateBasicMatchData(const ServerMatchData& match);
Gameplay::BasicMatchInfo CreateBasicMatchData(const MatchData& match);

// Creates the matchmaking data to play a recorded match again. Throws a DataError if an item isn't configured or a team
// has no player.
ServerMatchmakingData CreateMatchmakingData(const Gameplay::BasicMatchInfo& replay, const ItemConfigCollection& items);

}  // namespace Metagame
