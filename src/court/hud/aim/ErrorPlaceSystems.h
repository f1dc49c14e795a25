#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// The systems in this file place the local player's error ring, which shows how far a stroke can miss its target. The
// ring is at the player's feet until they swipe. Then it moves to the point at which the player aims.
namespace Gameplay {

// Keeps the error ring at the local player's feet while they wait for the ball or are about to serve. The ring shows
// how far their stroke can miss. Runs in every frame, and not only in the simulation steps, which are rarer.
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

// Marks the point where the ball will land after the local player's stroke.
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

// Shows and hides the local player's error ring, which indicates how far a stroke can miss. The ring is visible when
// the player is about to serve, while a ball that they can reach is on its way, and during the stroke. After the
// stroke, it stays visible until the ball clips the net or bounces for the second time.
class ECSLocalPlayerTrajectoryTargetVisibilitySystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSLocalPlayerTrajectoryTargetVisibilitySystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>&balls, &rings;
};

}  // namespace Gameplay
