#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "flight/NewTennisBallTrajectory.h"

namespace Gameplay {

// Advances a ball on its flight by one step. A ball that was stopped by the net continues at normal speed, however
// powerful the stroke was.
void AdvanceAlongFlight(const NewTennisBallTrajectory& trajectory, float scaledFixedDeltaTime, float& parametricTime,
                        TrajectoryMath::WorldConstants& constants);

class ECSBallParametricMovementSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBallParametricMovementSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& balls;
};

}  // namespace Gameplay
