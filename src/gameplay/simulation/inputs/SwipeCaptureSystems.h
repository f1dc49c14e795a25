#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Collects the points of the local player's swipes from the touch entities of the input context. Instead of running in
// every step, this system is run by ECSInputHandlerSystem whenever there are new touch entities.
class ECSSwipeCaptureSystem final : public Ecs::IExecuteSystem {
public:
    ECSSwipeCaptureSystem(GameContext& game, InputContext& input, GameStateContext& gameState);
    void Execute() override;

private:
    template <class Touch>
    void AddPoint(const Touch& touch);

    GameContext& game;
    const Ecs::Group<GameEntity>& swipes;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<InputEntity>& began;
    const Ecs::Group<InputEntity>& moved;
    const Ecs::Group<InputEntity>& held;
    const Ecs::Group<InputEntity>& ended;
    const Ecs::Group<GameStateEntity>& breaks;
};

// Deletes the collected swipe when the touch ends, or when the player strikes the ball.
class ECSSwipeCleanupSystem final : public Ecs::IExecuteSystem {
public:
    ECSSwipeCleanupSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& swipes;
    const Ecs::Group<InputEntity>& ends;
};

}  // namespace Gameplay
