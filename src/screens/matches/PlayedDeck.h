#pragma once

#include "match/data/PlayerProfile.h"
#include "model/cards/Deck.h"

namespace Marrowvale {

struct ScreenServices;
class UIViewControllerFactory;

// What somebody plays a match with. Of several cards of a kind the first one counts.
Metagame::Deck PlayedDeck(const Gameplay::PlayerMatchmakingProfile& player,
                          const Metagame::ItemConfigCollection& items);
// How far his character has come, as it is read: "Level 3". Nothing without a character.
std::string CharacterLevel(const UIViewControllerFactory& screens, const Metagame::Deck& deck);
// The match server has confirmed the string that the player chose before the match, if any: so he wears it now.
void EquipPlayedString(const ScreenServices& services, const std::string* stringId);

}  // namespace Marrowvale
