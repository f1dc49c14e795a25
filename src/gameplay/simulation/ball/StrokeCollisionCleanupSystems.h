#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// When a racket hits the ball, the ball gets the components ECSStrokeCollision and ECSStrokeCollisionHolder for one
// step. The systems in this file remove both in the next step. They also remove ECSServing, because the serve is over.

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
