#pragma once

#include "ecs/contexts/Contexts.h"

// Requests to send the state of a ball or player to one recipient. They are made during a server's step and sent near
// its end. Repeated requests for the same state and recipient are merged.
namespace Gameplay {

// A repeated request overwrites the wipeout flag.
void SchedulePlayerStateChange(RemoteStateContext& remoteState, int32_t playerId, int32_t recipientId, bool wipeout);
void ScheduleBallStateChange(RemoteStateContext& remoteState, const GameEntity& ball, int32_t recipientId);

}  // namespace Gameplay
