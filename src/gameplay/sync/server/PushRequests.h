#pragma once

#include "ecs/contexts/Contexts.h"

// Functions that schedule the state of a ball or player for sending to one recipient. The state is sent near the end of
// the match server's step. Several requests for the same state and recipient count as one.
namespace Gameplay {

// If the same request already exists, only updates `wipeout`. If this is true, the client discards all recorded inputs
// and all earlier states of the player.
void SchedulePlayerStateChange(RemoteStateContext& remoteState, int32_t playerId, int32_t recipientId, bool wipeout);
void ScheduleBallStateChange(RemoteStateContext& remoteState, const GameEntity& ball, int32_t recipientId);

}  // namespace Gameplay
