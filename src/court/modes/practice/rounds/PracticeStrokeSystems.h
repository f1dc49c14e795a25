#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// Systems that store the speed of the player's swipe until the ball has landed, because the points and some hints
// depend on it.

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

// Records each stroke of the player for the analytics. Another system adds the landing point and the score later. In
// each tick, this system must run before ECSInputCleanupSystem, which destroys the player's inputs.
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
