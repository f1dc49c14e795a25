#pragma once

#include <limits>

#include "match/data/MatchmakingData.h"
#include "platform/data/DataError.h"

// What a match is follows from what the back-end says of its players and its arena. They and the match server each work
// it out for themselves, and must come to the same.

namespace Metagame {

class BotsConfig;
class ItemConfigCollection;

// What his items give a player, and a bot its specification. Throws a DataError for what is not configured.
AttributesUtil StrengthsOf(const Gameplay::PlayerMatchmakingProfile& player, const ItemConfigCollection& items,
                           const BotsConfig& bots);

MatchServeType ServeTypeOf(const Gameplay::PlayerMatchmakingProfile& first,
                           const Gameplay::PlayerMatchmakingProfile& second);

// For a match whose players and tour are known. Throws a DataError for a time that cannot run.
template <class Profile>
void SetRules(MatchmakingDataBase<Profile>& match, float slowdownFactor) {
    if (!(slowdownFactor > 0.0f && slowdownFactor < std::numeric_limits<float>::infinity()))
        throw Platform::DataError("The slowdown factor must be above 0");
    match.TimeScale = 1.0f / slowdownFactor;
    match.ServeType = ServeTypeOf(*match.P1, *match.P2);
    match.Points = kNormalMatchPointsToWin;
}

}  // namespace Metagame
