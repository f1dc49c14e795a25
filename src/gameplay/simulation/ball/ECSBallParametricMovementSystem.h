#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "flight/NewTennisBallTrajectory.h"

namespace Gameplay {

// Advances the ball's flight time by one step. After a powerful stroke, flight time runs faster than real time, but it
// returns to normal speed if the net stops the ball.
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
