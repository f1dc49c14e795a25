#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// When a racket hits the ball, the ball gets ECSStrokeCollision and ECSStrokeCollisionHolder for one step. These
// systems remove both components in the next step. They also remove ECSServing, which ends the serve.

class ECSBallServingCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBallServingCleanupSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& collisions;
};

class ECSBallStrokeCollisionCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBallStrokeCollisionCleanupSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& collisions;
};

class ECSStrokeCollisionHolderCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSStrokeCollisionHolderCleanupSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& holders;
};

}  // namespace Gameplay
