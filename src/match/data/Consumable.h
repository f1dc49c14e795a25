#pragma once

#include <string>

#include "match/data/PlayerProfile.h"

namespace Metagame {

class ItemConfigCollection;

// Returns the id of the racket string in the player's deck, or an empty text if there is none.
std::string EquippedString(const Gameplay::PlayerMatchmakingProfile& player, const ItemConfigCollection& itemConfigs);

// Returns a copy of the player with the racket string and the pack of strings that they chose for this match. The
// chosen string replaces the one in the deck. If itemId is empty, the string in the deck is used.
template <class Profile>
Gameplay::InMatchProfile<Profile> WithConsumable(const Gameplay::InMatchProfile<Profile>& player,
                                                 const std::string& itemId, const std::string& packId,
                                                 const ItemConfigCollection& itemConfigs);

}  // namespace Metagame
