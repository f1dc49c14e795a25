/*
 * Compares each waiting player's own clock with the last tick at which their planned stroke could
 * still be made, and marks them once that tick has passed. The group holds non-remote players who
 * receive or serve. Since it excludes marked players, a miss is recorded once until something
 * clears the mark.
 */
#include "gameplay/simulation/stroking/ECSPlayerStrokeFailSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/simulation/stroking/StrokeWindow.h"

namespace Gameplay {

ECSPlayerStrokeFailSystem::ECSPlayerStrokeFailSystem(const GameplayParamsAsset& parameters, GameContext& game)
    : parameters(parameters),
      players(Needs(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSClock, GameMatcher::ECSClockable,
                                           GameMatcher::ECSStrokeContact)
                            .AnyOf(GameMatcher::ECSReceiver, GameMatcher::ECSServing)
                            .NoneOf(GameMatcher::ECSStroked, GameMatcher::ECSRemote, GameMatcher::ECSMissedStroke)))) {}

void ECSPlayerStrokeFailSystem::Execute() {
    for (GameEntity* player : players) {
        // The last tick still counts: with a planned contact at tick 100 and a window of 3 ticks,
        // tick 103 passes and tick 104 sets the mark.
        const int32_t last = player->eCSStrokeContact().StrokeTick + StrokeWindowTicks(*player, parameters);
        if (player->eCSClock().Tick > last) player->setECSMissedStroke(true);
    }
}

}  // namespace Gameplay
