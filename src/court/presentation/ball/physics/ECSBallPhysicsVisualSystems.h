#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Lets a ball that has left the game fall and roll as a thing does. The match's own ball flies on as it was struck.
class ECSBallPhysicsEnableSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallPhysicsEnableSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

    // Behind the baselines and beside the court.
    static bool InsideDangerZone(Platform::Vector3 position, const GameStateEntity& rulesEntity);

private:
    static bool HasLeftGame(const GameEntity& ball, const GameEntity& receiver, const GameStateEntity& match);

    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& receivers;
    const Ecs::Group<GameStateEntity>& rules;
};

// Takes it back for the next rally, or when it is struck after all.
class ECSBallPhysicsDisableSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallPhysicsDisableSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& ballsOutOfPlay;
    const Ecs::Group<GameEntity>& strikers;
    const Ecs::Group<GameStateEntity>& rallyStarts;
    const Ecs::Group<GameStateEntity>& shownStates;
};

class ECSBallPhysicsVisualSystems final : public Feature {
public:
    explicit ECSBallPhysicsVisualSystems(Contexts& contexts);
};

}  // namespace Gameplay
