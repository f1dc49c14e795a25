#include "gameplay/simulation/score/ECSStringBuffResetOnReceive.h"

#include "ecs/generated/components/input.h"

namespace Gameplay {

ECSStringBuffResetOnReceive::ECSStringBuffResetOnReceive(GameContext& game, InputContext& input)
    : game(game), receives(Needs(input.GetGroup(InputMatcher::ECSReceiveBallInput))) {}

void ECSStringBuffResetOnReceive::Execute() {
    for (InputEntity* receive : receives) {
        for (GameEntity* player : game.GetEntitiesWithECSPlayer(receive->eCSReceiveBallInput().OwnerId)) {
            if (player->hasECSPowerBuff()) player->RemoveECSPowerBuff();
            if (player->hasECSScoreBuff()) player->RemoveECSScoreBuff();
            // Remove the fixed accuracy score only if the racket string has set it. If a tutorial has set it, it must
            // stay.
            if (player->hasECSQuickCatch() && player->hasECSBallScoreOverride()) {
                player->RemoveECSQuickCatch();
                player->RemoveECSBallScoreOverride();
            }
            if (player->isECSLongCatchBoost() && player->hasECSBallScoreOverride()) {
                player->setECSLongCatchBoost(false);
                player->RemoveECSBallScoreOverride();
            }
        }
    }
}

}  // namespace Gameplay
