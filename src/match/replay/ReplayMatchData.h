#pragma once

#include "match/data/MatchData.h"
#include "match/replay/ReplayInfo.h"

namespace Metagame {

// What a replay keeps of a match.
Gameplay::BasicMatchInfo CreateBasicMatchData(const ServerMatchData& match);
Gameplay::BasicMatchInfo CreateBasicMatchData(const MatchData& match);

// From which the match can be played again. Throws a DataError for an item that is not configured, and when a team has
// no player.
ServerMatchmakingData CreateMatchmakingData(const Gameplay::BasicMatchInfo& replay, const ItemConfigCollection& items);

}  // namespace Metagame
