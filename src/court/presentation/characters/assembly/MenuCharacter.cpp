/*
 * Builds a dressed character model for a menu screen and passes it to the caller's callback once
 * the model is fetched. CreateMenuCharacter turns the deck into an outfit and shows it. If the
 * skin still has to be loaded, it works out the outfit again afterwards and may build a second
 * character. Assemble creates the rig first, because the equipment, the visual controller and the
 * idle tricks all work on it.
 */
#include "court/presentation/characters/assembly/MenuCharacter.h"

#include "court/presentation/characters/assembly/GameplayCharacter.h"
#include "court/presentation/characters/rig/CharacterMenuVisualController.h"
#include "court/presentation/characters/rig/MenuIdleTricks.h"
#include "model/cards/ItemConfigCollection.h"
#include "scene/art/ItemAssetsManager.h"
#include "scene/art/OutfitDownloads.h"
#include "stage/Stage.h"

namespace Gameplay {

using Platform::Ref;
using Platform::SceneObject;

namespace {

constexpr const char* CloseUpSuffix = "Portrait";

// A deck without a character, or with one that the card collection doesn't know, counts as
// right-handed.
bool IsLeftHanded(const Metagame::Deck& deck) {
    const Metagame::PlayerItem character = deck.TryGetItemInfo(Metagame::ItemType::Character);
    const auto& cards = deck.ItemsConfig();
    return character && cards.HasItem(character->ItemId) &&
           cards.GetItemConfig(character->ItemId).GetConstantPhysics().LeftHanded;
}

SceneObject& Assemble(SceneObject& parent, const CharacterOutfit& outfit, bool leftHanded) {
    SceneObject& character = parent.CreateChild(outfit.character);
    CharacterCustomizationController& rig = AddRig(character, outfit.character, "PlayerMenu", leftHanded);
    rig.animator->SetBool(AnimatorHash::Player::LeftHanded, leftHanded);
    Equip(rig, outfit);
    if (Metagame::ItemAssetsManager::Of(parent.GetEngine()).DisableTaunt) rig.DisableTaunt();
    auto& visual = character.Add<CharacterMenuVisualController>();
    visual.SetAnimator(*rig.animator);
    visual.SetCharacterCustomization(rig);
    character.Add<MenuIdleTricks>().SetRig(rig);
    return character;
}

}  // namespace

void CreateMenuCharacter(SceneObject& parent, const Metagame::Deck& deck,
                         std::function<void(SceneObject&, bool waitsForOutfit)> onCreated) {
    Platform::StageAssets& assets = Platform::Stage::Of(parent.GetEngine())->assets;
    const auto dress = [&engine = parent.GetEngine(), deck](const std::string& skin) {
        CharacterOutfit outfit = CharacterOutfit::Of(
            engine, Metagame::ItemAssetsManager::Of(engine).GetVisualItemAssets(deck.EquippedItems(), skin));
        // The close-up models have their own names, so a model "Body" is fetched as
        // "BodyPortrait". An empty shoe name stays empty, because the suffix alone would look like
        // the name of a model.
        outfit.character += CloseUpSuffix;
        if (!outfit.shoes.empty()) outfit.shoes += CloseUpSuffix;
        return outfit;
    };
    // The model can arrive after the parent is gone, so the parent is held as a Ref and checked
    // before the character is assembled.
    const auto show = [&assets, parent = Ref<SceneObject>(&parent), onCreated, leftHanded = IsLeftHanded(deck)](
                          const CharacterOutfit& outfit, bool waitsForOutfit) {
        assets.FetchModel(outfit.character, [parent, outfit, onCreated, leftHanded, waitsForOutfit](const auto&) {
            if (parent) onCreated(Assemble(*parent, outfit, leftHanded), waitsForOutfit);
        });
    };
    auto& outfits = Marrowvale::ServiceOf<Marrowvale::OutfitDownloads>(parent.GetEngine());
    const std::string bundle = outfits.ModelBundle(deck.Skin);
    const CharacterOutfit now = dress(deck.Skin);
    // The character waits only if the skin has a bundle and dressing with the skin gives the same
    // outfit as dressing without one. If the two differ, the skin already has an effect.
    const bool waitsForOutfit = !bundle.empty() && now == dress("");
    show(now, waitsForOutfit);
    if (!waitsForOutfit) return;
    outfits.Load(bundle, [dress, show, now, skin = deck.Skin] {
        // The outfit is worked out again after the load. An unchanged result creates no second
        // character.
        if (const CharacterOutfit later = dress(skin); later != now) show(later, false);
    });
}

}  // namespace Gameplay
