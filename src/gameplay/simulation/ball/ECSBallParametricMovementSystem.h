#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "flight/NewTennisBallTrajectory.h"

namespace Gameplay {

// One step of a ball along its flight. A ball that the net stopped goes on at the match's own pace, however
// hard it was struck.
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
