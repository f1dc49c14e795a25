/*
 * Estimates running times as straight-line distance divided by a speed that depends on direction.
 */
#include "gameplay/simulation/receive/PlayerStartReceiveState.h"

#include "gameplay/simulation/players/CharacterUtil.h"

namespace Gameplay {

float PlayerStartReceiveState::SpeedAtDirection(Vector3 direction) const {
    return CharacterUtil::GetCharacterSpeedByMovementDirection(*CharacterAttributes, direction, NominalSpeed,
                                                               PlayerCourtSide);
}

// With 0.5 s of waiting and 6 m at 4 m/s, the result is 0.5 + 1.5 = 2 s.
float PlayerStartReceiveState::GetPlayerReachTime(Vector3 position) const {
    const Vector3 way = position - Position;
    return TimeUnableToMoveToReceive + way.Magnitude() / SpeedAtDirection(way);
}

// Needs a `time` later than TimeUnableToMoveToReceive. For 6 m at 4 m/s with 1 s left to run, the
// factor is 1.5.
float PlayerStartReceiveState::GetSpeedBoostToReachPositionOnTime(float time, Vector3 position) const {
    const Vector3 way = position - Position;
    return way.Magnitude() / (SpeedAtDirection(way) * (time - TimeUnableToMoveToReceive));
}

}  // namespace Gameplay
