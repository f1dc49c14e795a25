#include "gameplay/simulation/aim/ECSComputeStrokeSystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/simulation/aim/ECSSwipeTimeToLandSystem.h"
#include "gameplay/simulation/aim/PowerDumpSystems.h"
#include "gameplay/simulation/aim/StrokeErrorSystems.h"
#include "gameplay/simulation/aim/SwipeTarget.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

ECSComputeStrokeSystems::ECSComputeStrokeSystems(const GameConfig& config, Contexts& contexts)
    : Feature("Player Input Systems") {
    Add<ECSComputeTargetPositionSystem>(contexts.game());
    Add<ECSSwipeTimeToLandSystem>(config, contexts.game(), contexts.gameState());
    Add<ECSStrokePowerDumpSystem>(config, contexts.game());
    Add<ECSPolarGaussianStrokeScheduleSystem>(config.Parameters, contexts.game(), contexts.gameState());
    Add<ECSPolarUniformStrokeScheduleSystem>(config.Parameters, contexts.game(), contexts.gameState());
}

ECSComputeTargetPositionSystem::ECSComputeTargetPositionSystem(GameContext& game)
    : players(
          Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSTeam, GameMatcher::ECSStrokeInfo,
                                                 GameMatcher::ECSGameplayAttributes, GameMatcher::ECSStrokeContact)))) {
}

void ECSComputeTargetPositionSystem::Execute() {
    for (const GameEntity* player : players) {
        ECSStrokeInfoComponent& info = player->eCSStrokeInfo();
        info.TargetPosition = TargetOfSwipe({info.AimDirection, info.SwipeLength},
                                            player->eCSStrokeContact().StrokePoint, player->hasECSServing());
    }
}

}  // namespace Gameplay
