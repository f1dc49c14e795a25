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

// Makes a player who gives up a ball stop and look after it.
class ECSGiveUpVisualSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSGiveUpVisualSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& players;
};

// Makes a player turn after a ball that flies past, once it is beside the player.
class ECSFlyByVisualSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSFlyByVisualSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
