#pragma once

#include "match/data/PlayerProfile.h"
#include "model/cards/Deck.h"

namespace Marrowvale {

struct ScreenServices;
class UIViewControllerFactory;

// Returns the cards that a player uses in a match. If the profile lists several cards of the same type, only the first
// one is used.
Metagame::Deck PlayedDeck(const Gameplay::PlayerMatchmakingProfile& player,
                          const Metagame::ItemConfigCollection& items);
// Returns the character's level as text, such as "Level 3". Returns an empty string if the deck has no character.
std::string CharacterLevel(const UIViewControllerFactory& screens, const Metagame::Deck& deck);
// Equips the racket string that the player chose before the match, if any. Call this once the match server has
// confirmed the choice.
void EquipPlayedString(const ScreenServices& services, const std::string* stringId);

}  // namespace Marrowvale
