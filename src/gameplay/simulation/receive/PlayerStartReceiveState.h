#pragma once

#include "ecs/components/Team.h"
#include "platform/math/Vector3.h"

namespace Metagame {
class GameplayAttributes;
}

namespace Gameplay {

using Platform::Vector3;

// The state of a receiver at the moment when they are able to start running to the ball. Times are in seconds since the
// opponent struck the ball.
struct PlayerStartReceiveState {
    float NominalSpeed = 0.0f;
    float TimeUnableToMoveToReceive = 0.0f;
    Vector3 Position;
    const Metagame::GameplayAttributes* CharacterAttributes = nullptr;
    HalfCourtSide PlayerCourtSide = HalfCourtSide::Negative;

    float SpeedAtDirection(Vector3 direction) const;
    // Returns when the player arrives at the position.
    float GetPlayerReachTime(Vector3 position) const;
    // Returns how many seconds before `time` the player arrives at the position. The result is negative if they arrive
    // later.
    float GetTimeSurplus(float time, Vector3 position) const { return time - GetPlayerReachTime(position); }
    // Returns the factor by which the player would have to run faster to arrive at the position exactly at `time`.
    float GetSpeedBoostToReachPositionOnTime(float time, Vector3 position) const;
};

}  // namespace Gameplay
