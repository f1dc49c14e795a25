#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// Where the ring of the local player's error lies: under his feet until he has swiped, then where he aims.
namespace Gameplay {

// Between the steps it stays under his feet.
class ECSLocalPlayerTrajectoryTargetVisualFeetPositionSystem final : public Ecs::IExecuteSystem {
public:
    ECSLocalPlayerTrajectoryTargetVisualFeetPositionSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>&rings, &waiting, &savedStrokes;
    const Ecs::Group<InputEntity>& strokes;
};

class ECSLocalPlayerTrajectoryTargetVisualStrokePositionSystem final : public Ecs::IExecuteSystem {
public:
    ECSLocalPlayerTrajectoryTargetVisualStrokePositionSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>&rings, &aiming, &savedStrokes;
    ECSLocalPlayerTrajectoryTargetVisualFeetPositionSystem feet;
};

// Marks where the ball will land that he has struck.
class ECSLocalPlayerErrorVisualTargetPositionSystem final : public Ecs::IExecuteSystem {
public:
    ECSLocalPlayerErrorVisualTargetPositionSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    void MarkSavedStrokes() const;

    GameContext& game;
    const Ecs::Group<GameEntity>&balls, &savedStrokes, &stroked, &waiting;
    const Ecs::Group<GameStateEntity>& courts;
};

// When the ring is there: while a ball comes that he can meet, while he strikes, and until his ball has bounced twice.
class ECSLocalPlayerTrajectoryTargetVisibilitySystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSLocalPlayerTrajectoryTargetVisibilitySystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>&balls, &rings;
};

}  // namespace Gameplay
