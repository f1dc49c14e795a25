#pragma once

#include <string>

#include "match/data/PlayerProfile.h"

namespace Metagame {

class ItemConfigCollection;

// The string that a player brings to a match; empty when he has none.
std::string EquippedString(const Gameplay::PlayerMatchmakingProfile& player, const ItemConfigCollection& itemConfigs);

// The player with the string and the pack that he chose for the match. The string takes the place of the one in his
// deck, which he keeps when there is no choice.
template <class Profile>
Gameplay::InMatchProfile<Profile> WithConsumable(const Gameplay::InMatchProfile<Profile>& player,
                                                 const std::string& itemId, const std::string& packId,
                                                 const ItemConfigCollection& itemConfigs);

}  // namespace Metagame
