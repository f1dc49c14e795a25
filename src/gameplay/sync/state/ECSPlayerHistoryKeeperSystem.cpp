#include "gameplay/sync/state/ECSPlayerHistoryKeeperSystem.h"

#include "ecs/generated/components/core.h"
#include "gameplay/sync/state/HistoryKeeper.h"

namespace Gameplay {

ECSPlayerHistoryKeeperSystem::ECSPlayerHistoryKeeperSystem(GameContext& game)
    : players(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSClockable, GameMatcher::ECSHistoryKeep, GameMatcher::ECSPlayer))),
      keepers(Needs(game.GetGroup(GameMatcher::ECSHistoryKeeper))) {}

void ECSPlayerHistoryKeeperSystem::Execute() {
    for (GameEntity* keeper : keepers) {
        HistoryKeeper& history = *keeper->eCSHistoryKeeper().Value;
        for (GameEntity* player : players) {
            if (player->isECSLocal()) {
                history.CopyToClientEntities(player->eCSPlayer().Id, *player);
            } else {
                history.CopyToServerEntities(player->eCSPlayer().Id, *player);
            }
        }
    }
}

}  // namespace Gameplay
