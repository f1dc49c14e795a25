#include "server/session/ForfeitInput.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/rules.h"

namespace Server {

void CreateForfeitInput(Contexts& contexts, int32_t playerId) {
    if (!contexts.gameState().GetGroup(GameStateMatcher::ECSEndGame).Empty()) return;
    GameContext& game = contexts.game();
    const int32_t globalTick = game.eCSGlobalClockEntity()->eCSClock().Tick;
    const auto players =
        GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSClock, GameMatcher::ECSReceivedInputServerTimestamp);
    for (const GameEntity* player : game.GetGroup(players)) {
        if (player->eCSPlayer().Id != playerId) continue;
        // Use the tick that the player would have reached if their inputs had kept coming.
        const int32_t sinceLastInput = globalTick - player->eCSReceivedInputServerTimestamp().ServerTick;
        const int32_t tick = player->eCSClock().Tick + sinceLastInput + 1;
        InputEntity* forfeit = contexts.input().CreateEntity();
        forfeit->AddECSPreForfeitInput(tick, playerId);
        forfeit->AddECSClock(tick);
        forfeit->AddECSOwner(playerId);
        forfeit->setECSWaiting(true);
    }
}

}  // namespace Server
