#include "gameplay/sync/server/PushRequests.h"

#include "ecs/generated/components/core.h"

namespace Gameplay {

void SchedulePlayerStateChange(RemoteStateContext& remoteState, int32_t playerId, int32_t recipientId, bool wipeout) {
    bool requested = false;
    for (RemoteStateEntity* request : remoteState.GetEntitiesWithECSResyncRecipient(recipientId)) {
        if (!request->hasECSResyncPlayer() || request->eCSResyncPlayer().Id != playerId) continue;
        request->setECSWipeout(wipeout);
        requested = true;
    }
    if (requested) return;
    RemoteStateEntity* request = remoteState.CreateEntity();
    request->AddECSResyncRecipient(recipientId);
    request->AddECSResyncPlayer(playerId);
    request->setECSWipeout(wipeout);
}

void ScheduleBallStateChange(RemoteStateContext& remoteState, const GameEntity& ball, int32_t recipientId) {
    const int32_t ballId = ball.eCSBall().Id;
    for (RemoteStateEntity* request : remoteState.GetEntitiesWithECSResyncRecipient(recipientId)) {
        if (request->hasECSResyncBall() && request->eCSResyncBall().Id == ballId) return;
    }
    RemoteStateEntity* request = remoteState.CreateEntity();
    request->AddECSResyncRecipient(recipientId);
    request->AddECSResyncBall(ballId);
}

}  // namespace Gameplay
