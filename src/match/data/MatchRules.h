#pragma once

#include <limits>

#include "match/data/MatchmakingData.h"
#include "platform/data/DataError.h"

// Functions that derive a match's settings from the back-end's data about its players and tour. The client and the
// match server both calculate the settings, so they must use the same functions to get the same result.

namespace Metagame {

class BotsConfig;
class ItemConfigCollection;

// Returns a player's attributes, which come from their items. A bot's attributes also depend on its skill. Throws a
// DataError if an item or the skill isn't configured.
AttributesUtil AttributesOf(const Gameplay::PlayerMatchmakingProfile& player, const ItemConfigCollection& items,
                            const BotsConfig& bots);

MatchServeType ServeTypeOf(const Gameplay::PlayerMatchmakingProfile& first,
                           const Gameplay::PlayerMatchmakingProfile& second);

// Sets the time scale, the player who serves first, and the points that win the match. The match must already contain
// its players. Throws a DataError if the slowdown factor isn't a positive, finite number.
template <class Profile>
void SetRules(MatchmakingDataBase<Profile>& match, float slowdownFactor) {
    if (!(slowdownFactor > 0.0f && slowdownFactor < std::numeric_limits<float>::infinity()))
        throw Platform::DataError("The slowdown factor must be a positive number");
    match.TimeScale = 1.0f / slowdownFactor;
    match.ServeType = ServeTypeOf(*match.P1, *match.P2);
    match.Points = kNormalMatchPointsToWin;
}

}  // namespace Metagame
