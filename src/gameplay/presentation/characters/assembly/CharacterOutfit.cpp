/*
 * Works out which models a character wears from his items and his skin. It starts from the
 * defaults of the struct and replaces a part only when the stage has the asset for it.
 */
#include "gameplay/presentation/characters/assembly/CharacterOutfit.h"

#include "platform/stage/Stage.h"
#include "scene/art/ItemAssetsManager.h"

namespace Gameplay {

CharacterOutfit CharacterOutfit::Of(Platform::Engine& engine, std::span<const Metagame::ServerItem> items,
                                    const std::string& skinId) {
    const Platform::StageAssets& assets = Platform::Stage::Of(engine)->assets;
    const auto look = Metagame::ItemAssetsManager::Of(engine).GetVisualItemAssets(items, skinId);
    CharacterOutfit outfit;
    // A name without an asset leaves the part as it was, be it a default or an earlier choice.
    const auto wear = [&assets](std::string& part, const std::string& name, const char* ending = ".model") {
        if (assets.Contains(name + ending)) part = name;
    };
    if (look.Character) wear(outfit.character, look.Character->PrefabAssetName);
    if (look.Racquet) wear(outfit.racket, look.Racquet->MeshAssetName);
    if (look.Grip) wear(outfit.grip, look.Grip->MeshAssetName);
    // Strings are looked up as objects, not as models.
    if (look.Strings) wear(outfit.strings, look.Strings->VfxAssetName, ".object");
    if (look.HasShoes()) wear(outfit.shoes, look.Shoes->MeshAssetName);
    if (look.HasWristband()) wear(outfit.wristband, look.Wristband->MeshAssetName);
    // Taken as it is, without a look at the assets.
    if (look.HasArmband()) outfit.armband = look.Wristband->ArmbandTextureName;
    // Has to come last: the skin's model wins over the character's, and a skin may take off shoes
    // chosen above.
    if (look.SkinAsset) {
        wear(outfit.character, look.SkinAsset->SkinPrefabAssetName);
        if (look.SkinAsset->OverridesShoes) outfit.shoes.clear();
    }
    return outfit;
}

}  // namespace Gameplay
