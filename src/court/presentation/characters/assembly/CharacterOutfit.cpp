#include "court/presentation/characters/assembly/CharacterOutfit.h"

#include <set>

#include "core/logging/Logger.h"
#include "core/tasks/Singleton.h"
#include "model/cards/SkinAsset.h"
#include "stage/Stage.h"

namespace Gameplay {

namespace {

// Logs each missing model only once.
struct MissingModels {
    explicit MissingModels(Platform::Engine&) {}

    void Tell(const std::string& name) {
        if (known.insert(name).second) Logger::LogError("There is no model {name}", name);
    }

    std::set<std::string> known;
};

}  // namespace

CharacterOutfit CharacterOutfit::Of(Platform::Engine& engine, const Metagame::CharacterEquippedAssets& look) {
    const Platform::StageAssets& assets = Platform::Stage::Of(engine)->assets;
    CharacterOutfit outfit;
    const auto wear = [&](std::string& part, const std::string& name, const char* ending = ".model") {
        if (assets.Contains(name + ending)) {
            part = name;
        } else {
            Marrowvale::ServiceOf<MissingModels>(engine).Tell(name + ending);
        }
    };
    if (look.Character) wear(outfit.character, look.Character->PrefabAssetName);
    if (look.Racquet) wear(outfit.racket, look.Racquet->MeshAssetName);
    if (look.Grip) wear(outfit.grip, look.Grip->MeshAssetName);
    if (look.Strings) wear(outfit.strings, look.Strings->VfxAssetName, ".object");
    if (look.HasShoes()) wear(outfit.shoes, look.Shoes->MeshAssetName);
    if (look.HasWristband()) wear(outfit.wristband, look.Wristband->MeshAssetName);
    if (look.HasArmband()) outfit.armband = look.Wristband->ArmbandTextureName;

    const auto addTraits = [&](const std::string& model) {
        if (assets.Contains(model + ".json")) outfit.traits = assets.ReadData<CharacterTraits>(model + ".json");
    };
    addTraits(outfit.character);
    if (!look.SkinAsset || !assets.Contains(look.SkinAsset->SkinPrefabAssetName + ".model")) return outfit;
    outfit.character = look.SkinAsset->SkinPrefabAssetName;
    addTraits(outfit.character);
    if (look.SkinAsset->OverridesShoes) outfit.shoes.clear();
    if (look.HasSpecialRacket() && !outfit.traits.specialRacketFrame.empty()) {
        outfit.racket = outfit.traits.specialRacketFrame;
    }
    return outfit;
}

}  // namespace Gameplay
