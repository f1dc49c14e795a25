#include "gameplay/simulation/aim/ECSComputeStrokeSystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/flight/TrajectoryMath.h"
#include "gameplay/simulation/aim/ECSSwipeTimeToLandSystem.h"
#include "gameplay/simulation/aim/PowerDump.h"
#include "gameplay/simulation/aim/StrokeErrors.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

using Platform::Vector3;

namespace {

// A swipe aims over the net by this length more than one that aims at the net; it may be shorter in a rally.
constexpr float LengthPerMetre = 54.0f;
constexpr float NetInMetres = -100.0f / LengthPerMetre;
constexpr float ServeFactor = 0.66f;
constexpr float RallyFactor = 1.2f;

}  // namespace

ECSComputeStrokeSystems::ECSComputeStrokeSystems(const GameConfig& config, Contexts& contexts)
    : Feature("Player Input Systems") {
    Add<ECSComputeTargetPositionSystem>(contexts.game());
    Add<ECSSwipeTimeToLandSystem>(config, contexts.game(), contexts.gameState());
    Add<ECSStrokePowerDumpSystem>(config, contexts.game());
    Add<ECSPolarGaussianStrokeScheduleSystem>(config.Parameters, contexts.game(), contexts.gameState());
    Add<ECSPolarUniformStrokeScheduleSystem>(config.Parameters, contexts.game(), contexts.gameState());
}

ECSComputeTargetPositionSystem::ECSComputeTargetPositionSystem(GameContext& game)
    : players(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSTeam, GameMatcher::ECSStrokeInfo,
                                               GameMatcher::ECSGameplayAttributes, GameMatcher::ECSStrokeContact))) {}

void ECSComputeTargetPositionSystem::Execute() {
    for (const GameEntity* player : players) {
        ECSStrokeInfoComponent& info = player->eCSStrokeInfo();
        const float length = info.SwipeLength * (player->hasECSServing() ? ServeFactor : RallyFactor);
        // A swipe along the net crosses it nowhere and aims at its middle.
        const float xNet =
            TrajectoryMath::GetXAxisIntersectionX(info.AimDirection, player->eCSStrokeContact().StrokePoint);
        const Vector3 n = info.AimDirection.Normalized();
        info.TargetPosition = Vector3{xNet, 0.0f, 0.0f} + n * NetInMetres + n * length / LengthPerMetre;
    }
}

}  // namespace Gameplay
