/*
 * Places each moving player on the straight line of their movement. The position is calculated
 * afresh from the start point and the elapsed time, so rounding errors don't add up from tick to
 * tick.
 */
#include "gameplay/simulation/movement/ECSPlayerMovementSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/movement.h"

namespace Gameplay {

ECSPlayerMovementSystem::ECSPlayerMovementSystem(GameContext& game)
    : movers(Needs(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPosition, GameMatcher::ECSMovement, GameMatcher::ECSClockable)))) {}

void ECSPlayerMovementSystem::Execute() {
    for (GameEntity* mover : movers) {
        const ECSMovementComponent& movement = mover->eCSMovement();
        const Platform::Vector3 velocity =
            (movement.TargetPosition - movement.ParametricInitialPosition).Normalized() * movement.Speed;
        Platform::Vector3& position = mover->eCSPosition().Position;
        position = velocity * movement.ParametricTime + movement.ParametricInitialPosition;
        const float arrival = movement.TimeToReachParametricTarget();
        // Takes back the overshoot. At 4 m/s with arrival after 1.5 s, an elapsed time of 1.6 s is
        // 0.4 m too far.
        if (movement.ParametricTime > arrival) {
            position -= velocity * (movement.ParametricTime - arrival);
            // Must come last, because `movement` refers to the component that is removed here.
            mover->RemoveECSMovement();
        }
    }
}

}  // namespace Gameplay
