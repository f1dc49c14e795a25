#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Stores the stroke of a finished swipe until the racket can meet the ball.
class ECSStrokeScheduleSystems final : public Feature {
public:
    ECSStrokeScheduleSystems(const GameConfig& config, Contexts& contexts);
};

// Deletes the stored stroke of players who start a new swipe, or who are neither serving nor receiving.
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

// Stores the stroke when the finger leaves the screen, or when time runs out. Players who have no ball to strike swing
// their racket anyway.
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
