#pragma once

#include "court/presentation/characters/CharacterVisual.h"
#include "court/presentation/characters/assembly/GameplayCharacter.h"
#include "court/presentation/characters/rig/CharacterDominantHandIK.h"
#include "court/presentation/characters/rig/CharacterNonDominantHandIK.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/DataAsset.h"
#include "tests/court/presentation/CourtFixture.h"
#include "tests/gameplay/simulation/PlayerFixture.h"

namespace Gameplay {

// The base class of tests that show players as animated character models. No match is running, so each test runs the
// systems that it needs.
class CharacterFixture : public CourtFixture {
protected:
    CharacterFixture() {
        engine.time.fixedDeltaTime = FixedStep::Seconds();
        config.AnimationMetadata =
            Platform::LoadDataAsset<AnimationMetadata>(Platform::AssetsFolder() / "gameplay/AnimationMetadata.json");
        config.PlayerMovementVisualParameters = Platform::LoadDataAsset<PlayerMovementVisualParamsAsset>(
            Platform::AssetsFolder() / "gameplay/PlayerMovementVisualParameters.json");
    }

    GameEntity& AddPlayer(int id, Platform::Vector3 place, bool leftHanded = false) {
        GameEntity& player = *players.AddPlayer(id, id == 1 ? Team::A : Team::B, place);
        player.setECSLocal(true);
        player.AddECSInterpolation(1.0f);
        Platform::SceneObject& object = engine.scenes.Create("Player");
        object.transform.localPosition = place;
        auto& visual = AddGameplayCharacter(object, {}, leftHanded, config.AnimationMetadata);
        player.AddECSRootTransform(&object);
        player.AddECSCharacterVisual({.Visual = &visual, .AnimatorSpeed = 1.0f});
        player.AddECSCharacterIK(object.Get<CharacterNonDominantHandIK>(), object.Get<CharacterDominantHandIK>());
        return player;
    }
    static CharacterVisual& VisualOf(const GameEntity& player) { return *player.eCSCharacterVisual().Visual; }
    static bool Is(const GameEntity& player, int32_t parameter) {
        return VisualOf(player).Animator().GetBool(parameter);
    }

    PlayerFixture players;
    GameContext& game = players.world.game();
    GameStateContext& gameState = players.world.gameState();
    GameConfig config;
};

}  // namespace Gameplay
