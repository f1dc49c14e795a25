#include "gameplay/simulation/stroking/ECSPlayerStrokeFailSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/flight/FixedStep.h"
#include "gameplay/simulation/tuning/GameplayParamsAsset.h"

namespace Gameplay {

ECSPlayerStrokeFailSystem::ECSPlayerStrokeFailSystem(const GameplayParamsAsset& parameters, GameContext& game)
    : parameters(parameters),
      players(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSClock, GameMatcher::ECSClockable,
                             GameMatcher::ECSStrokeContact)
              .AnyOf(GameMatcher::ECSReceiver, GameMatcher::ECSServing)
              .NoneOf(GameMatcher::ECSStroked, GameMatcher::ECSRemote, GameMatcher::ECSMissedStroke))) {}

void ECSPlayerStrokeFailSystem::Execute() {
    for (GameEntity* player : players) {
        const float tolerance = GameplayParamsAsset::StrokeToleranceForEntity(*player, parameters);
        const int32_t window = Platform::Mathf::TruncateToInt(tolerance / FixedStep::Seconds());
        if (player->eCSClock().Tick > player->eCSStrokeContact().StrokeTick + window)
            player->setECSMissedStroke(true);
    }
}

}  // namespace Gameplay
