#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Makes players hang their heads after losing a point.
class ECSBummerVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSBummerVisualSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameStateEntity>&shownPoints, &ralliesUnderWay;
};

// When a player gives up on a ball, makes them stop and watch the ball.
class ECSGiveUpVisualSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSGiveUpVisualSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& players;
};

// When a ball flies past a player, makes them turn and watch it as soon as it is level with them.
class ECSFlyByVisualSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSFlyByVisualSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
