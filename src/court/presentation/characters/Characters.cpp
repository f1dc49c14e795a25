/*
 * Builds one character per player and then registers the systems that animate them. AddCharacter
 * creates the object, places it, dresses it in the outfit from GetMatchOutfit and stores the root,
 * the IK components and the visual on the player's entity, where systems can find them.
 * AddCharacters does this for the local player first, and for the opponent only if there is one.
 */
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
#include "scene/art/ItemAssetsManager.h"
#include "scene/art/OpponentLook.h"

namespace Gameplay {

namespace {

void AddCharacter(MatchPresentation& match, const MatchPresentation::Player& player) {
    MatchBelongings& belongings = match.belongings;
    const Metagame::AttributesUtil& attributes = player.profile->AttributesWrapper;
    Platform::SceneObject& character = belongings.CreateObject("Player" + std::to_string(player.profile.Id));
    const Platform::Vector3 place = player.profile.P0_w;
    character.transform.localPosition = place;
    // Players look towards z = 0: one at z = 12 faces Back, one at z = -12 faces Forward, and z =
    // 0 itself counts as the positive side.
    character.transform.localRotation =
        Platform::Quaternion::LookRotation(place.z >= 0.0f ? Platform::Vector3::Back : Platform::Vector3::Forward);
    CharacterVisual& visual =
        AddGameplayCharacter(character, CharacterOutfit::Of(belongings.services.engine, GetMatchOutfit(match, player)),
                             attributes.Physics.LeftHanded, belongings.assets->Config.AnimationMetadata);
    // CharacterVisual passes this id along with each footstep, so it must be set before the first
    // one.
    visual.SetPlayerId(player.profile.Id);

    player.entity.AddECSRootTransform(&character);
    // The IK components are looked up on the finished character, so this has to follow
    // AddGameplayCharacter.
    player.entity.AddECSCharacterIK(character.Get<CharacterNonDominantHandIK>(),
                                    character.Get<CharacterDominantHandIK>());
    // The entity keeps a pointer, so the visual has to outlive its use there.
    player.entity.AddECSCharacterVisual({.Visual = &visual, .AnimatorSpeed = 1.0f});
}

}  // namespace

Metagame::CharacterEquippedAssets GetMatchOutfit(const MatchPresentation& match,
                                                 const MatchPresentation::Player& player) {
    const auto& art = Metagame::ItemAssetsManager::Of(match.belongings.services.engine);
    const auto worn = [&art](const PlayerProfile& profile) {
        return art.GetVisualItemAssets(profile->EquippedItems, profile->EquippedSkin);
    };
    // Needed for the opponent too, whose look is chosen by comparison with the local player's.
    const auto own = worn(match.local.profile);
    // Compares addresses, not ids, so a copy of the local player would be treated as an opponent.
    return &player == &match.local ? own : Metagame::OpponentLook(own, worn(player.profile), art.skins);
}

void AddCharacters(MatchPresentation& match) {
    AddCharacter(match, match.local);
    if (match.opponent) AddCharacter(match, *match.opponent);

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
