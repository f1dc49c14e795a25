#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// These systems place the ring that shows how far the local player's stroke may miss its aim. The ring is at the
// player's feet until they swipe, and then at the point where they aim.
namespace Gameplay {

// Keeps the ring at the player's feet while they wait for the ball. Runs in each frame, not only in each step.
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

// Marks the point where the local player's stroke will land.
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

// Shows the ring while a ball that the player can reach is coming, during the player's stroke, and until the struck
// ball has bounced twice.
class ECSLocalPlayerTrajectoryTargetVisibilitySystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSLocalPlayerTrajectoryTargetVisibilitySystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>&balls, &rings;
};

}  // namespace Gameplay
