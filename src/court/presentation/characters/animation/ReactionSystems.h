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

// Makes a player who gives up on a ball stop and watch it.
class ECSGiveUpVisualSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSGiveUpVisualSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& players;
};

// Makes a player turn to follow a ball that flies past, once the ball is level with the player.
class ECSFlyByVisualSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSFlyByVisualSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
