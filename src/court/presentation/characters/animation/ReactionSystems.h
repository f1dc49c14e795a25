#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Who lost the point hangs his head.
class ECSBummerVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSBummerVisualSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameStateEntity>&shownPoints, &ralliesUnderWay;
};

// Who gave a ball up stops, looks after it, and stays where he is.
class ECSGiveUpVisualSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSGiveUpVisualSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& players;
};

// Who is passed by a ball turns after it, once it is beside him.
class ECSFlyByVisualSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSFlyByVisualSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
