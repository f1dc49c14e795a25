#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

class GameplayParamsAsset;

// Adds ECSStrokeInputTimeout to players who are still aiming in the last tick in which they can strike the ball. Their
// stroke then starts as if the swipe had ended.
class ECSStrokeInputTimeoutCreateSystem final : public Ecs::IExecuteSystem {
public:
    ECSStrokeInputTimeoutCreateSystem(const GameplayParamsAsset& parameters, GameContext& game);
    void Execute() override;

private:
    const GameplayParamsAsset& parameters;
    const Ecs::Group<GameEntity>& players;
};

class ECSStrokeInputTimeoutCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSStrokeInputTimeoutCleanupSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
