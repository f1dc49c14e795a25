#pragma once

#include <string>

#include "match/data/PlayerProfile.h"

namespace Metagame {

class ItemConfigCollection;

// Returns the id of the string in the player's deck, or an empty text if there is none.
std::string EquippedString(const Gameplay::PlayerMatchmakingProfile& player, const ItemConfigCollection& itemConfigs);

// Returns a copy of the player with the string and the pack that they chose for this match. The chosen string replaces
// the one in the deck. If itemId is empty, the deck keeps its string.
template <class Profile>
Gameplay::InMatchProfile<Profile> WithConsumable(const Gameplay::InMatchProfile<Profile>& player,
                                                 const std::string& itemId, const std::string& packId,
                                                 const ItemConfigCollection& itemConfigs);

}  // namespace Metagame
