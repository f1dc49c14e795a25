#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "platform/loop/Time.h"

namespace Gameplay {

// Tells the camera which service box the next serve must hit, so that this box is in view.
class ECSCameraServingSideSystem final : public Ecs::IExecuteSystem {
public:
    ECSCameraServingSideSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>&cameras, &players;
    const Ecs::Group<GameStateEntity>& matches;
};

// Moves the camera smoothly with the player whom it follows.
class ECSCameraSystem final : public Ecs::IExecuteSystem {
public:
    ECSCameraSystem(const Platform::Time& time, const GameConfig& config, const ECSRules& rules, GameContext& game);
    void Execute() override;

private:
    void Follow(GameEntity& entity, const GameEntity& player, const GameEntity& ball) const;

    const Platform::Time& time;
    const CameraParametersAsset& parameters;
    const ECSRules& rules;
    const Ecs::Group<GameEntity>&cameras, &balls, &players;
};

// Moves the alternate camera rig with the player whom it follows. Doesn't smooth the movement, because the rig does
// this itself.
class ECSAlternateCameraSystem final : public Ecs::IExecuteSystem {
public:
    ECSAlternateCameraSystem(const ECSRules& rules, GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    void Follow(GameEntity& entity, const GameEntity& player, const GameEntity& ball) const;

    const ECSRules& rules;
    const Ecs::Group<GameEntity>&cameras, &balls, &players;
    const Ecs::Group<GameStateEntity>& pauses;
};

}  // namespace Gameplay
