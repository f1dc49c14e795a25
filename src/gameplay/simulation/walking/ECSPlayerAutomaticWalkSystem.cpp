/*
 * Starts the walks that ECSPendingAutomaticWalkSystem has planned. While a swing lasts, the plan
 * stays on the player and is checked again on the next run. Starting the walk removes the plan, so
 * each plan is used once.
 */
#include "gameplay/simulation/walking/ECSPlayerAutomaticWalkSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/movement/StartMovement.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "gameplay/simulation/walking/Swing.h"

namespace Gameplay {

ECSPlayerAutomaticWalkSystem::ECSPlayerAutomaticWalkSystem(GameContext& game, const GameConfig& config)
    : config(config),
      players(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPosition, GameMatcher::ECSPendingAutomaticWalk,
                                                     GameMatcher::ECSSpeed, GameMatcher::ECSGameplayAttributes,
                                                     GameMatcher::ECSStroking, GameMatcher::ECSClockable,
                                                     GameMatcher::ECSStaminaSpeed)))) {}

void ECSPlayerAutomaticWalkSystem::Execute() {
    for (GameEntity* player : players) {
        if (!IsSwingOver(*player)) continue;
        const ECSPendingAutomaticWalkComponent walk = player->eCSPendingAutomaticWalk();
        player->setECSJogging(true);
        // Only the speed for the stamina cost is scaled, not the walk itself. The cost grows with
        // the square of the speed, so a RelaxedK of 0.5 would make it a quarter.
        player->eCSStaminaSpeed().Value = walk.Speed * config.StaminaParameters.RelaxedK();
        StartMovement(*player, walk.WalkPosition, walk.Speed);
        player->RemoveECSPendingAutomaticWalk();
    }
}

}  // namespace Gameplay
