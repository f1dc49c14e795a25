#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Keeps a ball in view after a player has hit it, until the ball leaves the court or the point is over.
class ECSCameraFrameBallSystem final : public Ecs::IExecuteSystem {
public:
    ECSCameraFrameBallSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    void Frame(GameEntity& entity, const GameEntity& ball) const;
    bool WasStruck(const GameEntity& ball) const;
    bool HasLeftCourt(const GameEntity& ball) const;

    GameContext& game;
    const Ecs::Group<GameEntity>&cameras, &balls;
    const Ecs::Group<GameStateEntity>&courts, &shownIntermissions;
    // Collects the balls that were hit since the previous frame. Several steps can run between two frames, and the
    // component that marks a stroke lasts only one step, so looking for it in each frame would miss some strokes.
    Ecs::Collector<GameEntity> struck;
};

}  // namespace Gameplay
