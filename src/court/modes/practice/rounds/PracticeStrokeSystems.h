#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// Systems that keep the speed of the player's swipe on an entity until the ball has landed.

namespace Gameplay {

class ECSPracticeStrokeCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeStrokeCleanupSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& landed;
};

class ECSPracticeStrokeCreateSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeStrokeCreateSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& aims;
    const Ecs::Group<GameEntity>& strokes;
};

// Records each stroke of the player for the analytics, which later add the landing point and the score. Must run while
// the step's inputs exist.
class ECSPracticeHitBallWatcherSystem final : public Ecs::IExecuteSystem {
public:
    ECSPracticeHitBallWatcherSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& scores;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<InputEntity>& strokes;
};

}  // namespace Gameplay
