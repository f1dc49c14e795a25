#pragma once

#include "match/data/PlayerProfile.h"
#include "model/cards/Deck.h"

namespace Marrowvale {

struct ScreenServices;
class UIViewControllerFactory;

// Returns the cards that a player uses in a match. If there are several of a kind, the first one counts.
Metagame::Deck PlayedDeck(const Gameplay::PlayerMatchmakingProfile& player,
                          const Metagame::ItemConfigCollection& items);
// Returns the character's level as text, such as "Level 3", or an empty string if there is no character.
std::string CharacterLevel(const UIViewControllerFactory& screens, const Metagame::Deck& deck);
// Equips the string that the player chose before the match, if any. Call this once the match server has confirmed it.
void EquipPlayedString(const ScreenServices& services, const std::string* stringId);

}  // namespace Marrowvale
