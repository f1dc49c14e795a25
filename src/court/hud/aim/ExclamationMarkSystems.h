#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Warns the receiver of a difficult ball by showing an exclamation mark over their head. There is no warning if a bonus
// from their racket string helps them to reach the ball.
class ExclamationMarkVisibilitySystem final : public Ecs::IExecuteSystem {
public:
    explicit ExclamationMarkVisibilitySystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>&marks, &balls;
};

class ECSExclamationMarkPositionSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSExclamationMarkPositionSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& players;
};

// Shows an effect at the point where a ball clips the net. Currently, no match uses this system.
class ECSNetHitVisualSystems final : public Ecs::IExecuteSystem {
public:
    explicit ECSNetHitVisualSystems(Contexts& contexts);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>&balls, &hits;
};

}  // namespace Gameplay
