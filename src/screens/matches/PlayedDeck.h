#pragma once

#include "match/data/PlayerProfile.h"
#include "model/cards/Deck.h"
#include "model/cards/ItemAssets.h"
#include "model/cards/SkinAsset.h"

namespace Marrowvale {

struct ScreenServices;
class UIViewControllerFactory;

// What somebody plays a match with. Of several cards of a kind the first one counts.
Metagame::Deck PlayedDeck(const Gameplay::PlayerMatchmakingProfile& player,
                          const Metagame::ItemConfigCollection& items);
// Who would look just like the player is seen in his second kit, as on the court. Some have none.
Metagame::CharacterEquippedAssets OpponentLook(const Metagame::CharacterEquippedAssets& own,
                                               Metagame::CharacterEquippedAssets opponent,
                                               const Metagame::SkinAssetsCollection& skins);
// How far his character has come, as it is read: "Level 3". Nothing without a character.
std::string CharacterLevel(const UIViewControllerFactory& screens, const Metagame::Deck& deck);
// The match server has confirmed the string that the player chose before the match, if any: so he wears it now.
void EquipPlayedString(const ScreenServices& services, const std::string* stringId);

}  // namespace Marrowvale
