#pragma once

#include "model/cards/ItemAssets.h"
#include "model/cards/SkinAsset.h"

namespace Metagame {

// Returns how to show the opponent. If both players look the same, the opponent gets a different outfit, provided that
// there is one for their character.
CharacterEquippedAssets OpponentLook(const CharacterEquippedAssets& own, CharacterEquippedAssets opponent,
                                     const SkinAssetsCollection& skins);

}  // namespace Metagame
