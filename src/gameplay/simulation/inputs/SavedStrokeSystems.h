#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// When a player has finished a swipe, stores the resulting stroke until the ball is close enough to be struck.
class ECSStrokeScheduleSystems final : public Feature {
public:
    ECSStrokeScheduleSystems(const GameConfig& config, Contexts& contexts);
};

// Deletes a player's stored stroke if they start a new swipe, or if they are neither serving nor receiving.
class ECSSavedStrokeInputCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSSavedStrokeInputCleanupSystem(GameContext& game);
    void Execute() override;

private:
    void DestroyStrokesOf(const GameEntity& player);

    GameContext& game;
    const Ecs::Group<GameEntity>& aiming;
    const Ecs::Group<GameEntity>& notStriking;
};

// Stores the player's stroke when the finger leaves the screen, or in the last tick in which the player can strike the
// ball. If a player swipes while there is no ball to strike, only shows a swing of the racket.
class ECSCreateSavedStrokeInputSystem final : public Ecs::IExecuteSystem {
public:
    ECSCreateSavedStrokeInputSystem(const GameConfig& config, GameContext& game, InputContext& input);
    void Execute() override;

private:
    void SwingAtNothing(const ECSSwipeBuffer& swipe);
    void SaveStrokes();

    const GameConfig& config;
    GameContext& game;
    const Ecs::Group<InputEntity>& endedTouches;
    const Ecs::Group<GameEntity>& tooLate;
    const Ecs::Group<GameEntity>& swipes;
    const Ecs::Group<GameEntity>& idlePlayers;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& strikers;
};

}  // namespace Gameplay
