#pragma once

#include "ecs/contexts/Contexts.h"

// Requests to push a ball's or a player's state to one recipient, made during a server's step and sent near its
// end. Requests for the same state and recipient are one.
namespace Gameplay {

// The wipeout flag is that of the latest request.
void SchedulePlayerStateChange(RemoteStateContext& remoteState, int32_t playerId, int32_t recipientId, bool wipeout);
void ScheduleBallStateChange(RemoteStateContext& remoteState, const GameEntity& ball, int32_t recipientId);

}  // namespace Gameplay
