#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

class GameplayParamsAsset;

// Marks an aiming player in the last step in which he can still strike.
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
