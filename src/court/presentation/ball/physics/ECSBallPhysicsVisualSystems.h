#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Lets the physics engine move the visible ball once it has left the game, so that it falls and rolls naturally. The
// simulated ball continues its flight.
class ECSBallPhysicsEnableSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallPhysicsEnableSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

    // Returns whether the position is in one of the areas behind the baselines and next to the court.
    static bool InsideDangerZone(Platform::Vector3 position, const GameStateEntity& rulesEntity);

private:
    static bool HasLeftGame(const GameEntity& ball, const GameEntity& receiver, const GameStateEntity& match);

    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& receivers;
    const Ecs::Group<GameStateEntity>& rules;
};

// Ends the physics of a ball when the next rally begins, or when the ball is struck after all.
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
