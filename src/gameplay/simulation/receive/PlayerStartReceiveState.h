#pragma once

#include "ecs/components/Team.h"
#include "platform/math/Vector3.h"

namespace Metagame {
class GameplayAttributes;
}

namespace Gameplay {

using Platform::Vector3;

// The receiver at the moment from which he can run to the ball, and what he can reach from there. Times are in
// seconds since the ball's launch.
struct PlayerStartReceiveState {
    float NominalSpeed = 0.0f;
    float TimeUnableToMoveToReceive = 0.0f;
    Vector3 Position;
    const Metagame::GameplayAttributes* CharacterAttributes = nullptr;
    HalfCourtSide PlayerCourtSide = HalfCourtSide::Negative;

    float SpeedAtDirection(Vector3 direction) const;
    // When the player stands at the position.
    float GetPlayerReachTime(Vector3 position) const;
    // What is left of the given time then; negative when he comes too late.
    float GetTimeSurplus(float time, Vector3 position) const { return time - GetPlayerReachTime(position); }
    // How much faster he must run to be there just in time.
    float GetSpeedBoostToReachPositionOnTime(float time, Vector3 position) const;
};

}  // namespace Gameplay
