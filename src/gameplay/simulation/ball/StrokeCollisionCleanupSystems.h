#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// The components that mark a contact between racket and ball exist for one step. These systems remove them in the next
// step, and end the serve of a ball that was struck.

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
