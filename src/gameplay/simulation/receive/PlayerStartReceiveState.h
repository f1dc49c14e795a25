#pragma once

#include "ecs/components/Team.h"
#include "platform/math/Vector3.h"

namespace Metagame {
class GameplayAttributes;
}

namespace Gameplay {

using Platform::Vector3;

// The receiver's state at the moment when they can start running to the ball. Times are in seconds since the ball was
// struck.
struct PlayerStartReceiveState {
    float NominalSpeed = 0.0f;
    float TimeUnableToMoveToReceive = 0.0f;
    Vector3 Position;
    const Metagame::GameplayAttributes* CharacterAttributes = nullptr;
    HalfCourtSide PlayerCourtSide = HalfCourtSide::Negative;

    float SpeedAtDirection(Vector3 direction) const;
    // Returns the time at which the player arrives at the position.
    float GetPlayerReachTime(Vector3 position) const;
    // Returns how long before the given time the player arrives. Negative if they arrive too late.
    float GetTimeSurplus(float time, Vector3 position) const { return time - GetPlayerReachTime(position); }
    // Returns the factor by which the player must run faster to arrive exactly on time.
    float GetSpeedBoostToReachPositionOnTime(float time, Vector3 position) const;
};

}  // namespace Gameplay
