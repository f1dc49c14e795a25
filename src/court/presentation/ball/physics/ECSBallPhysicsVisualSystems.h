#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Lets the physics engine move the visible ball once it is out of play, so that it falls and rolls naturally. The
// simulated ball continues on its calculated path.
class ECSBallPhysicsEnableSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallPhysicsEnableSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

    // Returns whether the position is in an area next to the court where the ball could hit an obstacle.
    static bool InsideDangerZone(Platform::Vector3 position, const GameStateEntity& rulesEntity);

private:
    static bool HasLeftGame(const GameEntity& ball, const GameEntity& receiver, const GameStateEntity& match);

    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& receivers;
    const Ecs::Group<GameStateEntity>& rules;
};

// When the next rally begins, takes the visible ball back from the physics engine. Does the same when a player hits a
// ball that was thought to be out of play.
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
