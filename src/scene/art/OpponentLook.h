#pragma once

#include "model/cards/ItemAssets.h"
#include "model/cards/SkinAsset.h"

namespace Metagame {

// Who would look just like the player is seen in his second kit. Some have none.
CharacterEquippedAssets OpponentLook(const CharacterEquippedAssets& own, CharacterEquippedAssets opponent,
                                     const SkinAssetsCollection& skins);

}  // namespace Metagame
