#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Keeps the stroke that a swipe asked for until the racket can meet the ball.
class ECSStrokeScheduleSystems final : public Feature {
public:
    ECSStrokeScheduleSystems(const GameConfig& config, Contexts& contexts);
};

// A new swipe takes the place of the stroke that waits; who neither serves nor receives has none.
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

// The stroke is settled when the finger leaves the screen, or when there is no more time. A player who has
// nothing to strike swings all the same.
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
