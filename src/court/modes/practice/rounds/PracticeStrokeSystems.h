#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// How hard the player has struck the ball in flight, kept on an entity of its own until the ball lands.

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

// Records each stroke of the player for the analytics, which add where the ball goes and what it is worth. It has to
// run while the inputs of a step exist.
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
