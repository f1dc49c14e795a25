#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// A contact of racket and ball is seen for one step. What it ended or left behind goes in the next.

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
