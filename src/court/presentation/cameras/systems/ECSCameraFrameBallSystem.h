#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Keeps every struck ball in the picture until it leaves the court or the point is over.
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
    // Collects the strokes since the previous frame, because a stroke's component lasts only one step, and several
    // steps may run before a late frame.
    Ecs::Collector<GameEntity> struck;
};

}  // namespace Gameplay
