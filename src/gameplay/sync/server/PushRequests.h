#pragma once

#include "ecs/contexts/Contexts.h"

// Functions that request that the state of a ball or player is sent to one recipient. The requests are made during a
// step of the match server, and carried out near its end. Several requests for the same state and recipient count as
// one.
namespace Gameplay {

// If the same request already exists, only updates its wipeout flag.
void SchedulePlayerStateChange(RemoteStateContext& remoteState, int32_t playerId, int32_t recipientId, bool wipeout);
void ScheduleBallStateChange(RemoteStateContext& remoteState, const GameEntity& ball, int32_t recipientId);

}  // namespace Gameplay
