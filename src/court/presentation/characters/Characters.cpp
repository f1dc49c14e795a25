#include "court/presentation/characters/Characters.h"

#include "court/presentation/characters/animation/ECSCharacterAnimationTimeSystem.h"
#include "court/presentation/characters/animation/ECSCharacterIKSystem.h"
#include "court/presentation/characters/animation/ECSCharacterVisualAnimationSystems.h"
#include "court/presentation/characters/animation/LocomotionSystems.h"
#include "court/presentation/characters/animation/ServeTossSystems.h"
#include "court/presentation/characters/assembly/GameplayCharacter.h"
#include "court/presentation/characters/rig/CharacterDominantHandIK.h"
#include "court/presentation/characters/rig/CharacterNonDominantHandIK.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "stage/Stage.h"

namespace Gameplay {

namespace {

CharacterOutfit OutfitOf(const MatchPresentation& match, const MatchPresentation::Player& player) {
    return CharacterOutfit::Of(match.belongings.services.engine, player.profile->EquippedItems,
                               player.profile->EquippedSkin);
}

// Two who would look the same are told apart by their kits, as far as there is a second one.
void ChangeKit(CharacterOutfit& outfit, const Platform::StageAssets& assets) {
    constexpr std::pair<const char*, const char*> Kits[] = {{"Alma", "AlmaNight"},      {"Bruno", "BrunoSunset"},
                                                            {"Chiara", "ChiaraGarden"}, {"Dario", "DarioNeon"},
                                                            {"Emi", "EmiBerry"},        {"Farid", "FaridRoyal"}};
    for (const auto& [first, second] : Kits) {
        const char* other = outfit.character == first ? second : outfit.character == second ? first : nullptr;
        if (!other || !assets.Contains(std::string(other) + ".model")) continue;
        outfit.character = other;
        return;
    }
}

void AddCharacter(MatchPresentation& match, const MatchPresentation::Player& player, const CharacterOutfit& outfit) {
    MatchBelongings& belongings = match.belongings;
    const Metagame::AttributesUtil& attributes = player.profile->AttributesWrapper;
    Platform::SceneObject& character = belongings.CreateObject("Player" + std::to_string(player.profile.Id));
    const Platform::Vector3 place = player.profile.P0_w;
    character.transform.localPosition = place;
    character.transform.localRotation =
        Platform::Quaternion::LookRotation(place.z >= 0.0f ? Platform::Vector3::Back : Platform::Vector3::Forward);
    CharacterVisual& visual = AddGameplayCharacter(character, outfit, attributes.Physics.LeftHanded,
                                                   belongings.assets->Config.AnimationMetadata);
    visual.SetPlayerId(player.profile.Id);

    player.entity.AddECSRootTransform(&character);
    player.entity.AddECSCharacterIK(character.Get<CharacterNonDominantHandIK>(),
                                    character.Get<CharacterDominantHandIK>());
    player.entity.AddECSCharacterVisual(&visual, 1.0f, {});
}

}  // namespace

void AddCharacters(MatchPresentation& match) {
    const CharacterOutfit own = OutfitOf(match, match.local);
    AddCharacter(match, match.local, own);
    if (match.opponent) {
        CharacterOutfit other = OutfitOf(match, *match.opponent);
        if (other.character == own.character)
            ChangeKit(other, Platform::Stage::Of(match.belongings.services.engine)->assets);
        AddCharacter(match, *match.opponent, other);
    }

    const Platform::Time& time = match.belongings.services.engine.time;
    const GameConfig& config = match.belongings.assets->Config;
    GameContext& game = match.contexts.game();
    match.rows.Add<ECSThrowAnimationCleanupSystem>(game);
    match.rows.Add<ECSCharacterVisualAnimationSystems>(match.contexts, config);
    match.rows.Add<ECSPlayerOrientationVisualSystem>(game, config);
    match.rows.Add<ECSPlayerMovementVisualSystem>(time, game);
    match.rows.Add<ECSCharacterAnimationTimeSystem>(time, game, config);
    match.rows.Add<ECSCharacterIKSystem>(game, match.contexts.gameState());
}

}  // namespace Gameplay
