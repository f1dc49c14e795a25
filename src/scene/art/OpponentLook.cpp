#include "scene/art/OpponentLook.h"

namespace Metagame {

CharacterEquippedAssets OpponentLook(const CharacterEquippedAssets& own, CharacterEquippedAssets opponent,
                                     const SkinAssetsCollection& skins) {
    if (!opponent.Character || opponent.Character != own.Character || opponent.SkinAsset != own.SkinAsset) {
        return opponent;
    }
    if (opponent.SkinAsset) {
        opponent.SkinAsset = nullptr;
        return opponent;
    }
    // Find the outfits of this character by the name of their model, which starts with the character's name: AlmaNight
    // belongs to Alma.
    for (const SkinAsset& skin : skins.CosmeticAssets) {
        if (!skin.SkinPrefabAssetName.starts_with(opponent.Character->PrefabAssetName)) continue;
        opponent.SkinAsset = &skin;
        break;
    }
    return opponent;
}

}  // namespace Metagame
