/*
 * Marks aiming players whose time runs out, and takes the mark away again.
 * ECSCreateSavedStrokeInputSystem reacts to the mark by saving strokes, so it has to run after the
 * mark is set and before the cleanup.
 */
#include "gameplay/simulation/inputs/StrokeInputTimeoutSystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/simulation/stroking/StrokeWindow.h"

namespace Gameplay {

ECSStrokeInputTimeoutCreateSystem::ECSStrokeInputTimeoutCreateSystem(const GameplayParamsAsset& parameters,
                                                                     GameContext& game)
    : parameters(parameters),
      players(
          Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSAim, GameMatcher::ECSPlayer,
                                                 GameMatcher::ECSRandomPolarInputType, GameMatcher::ECSStrokeContact)
                                  .NoneOf(GameMatcher::ECSStroker)))) {}

void ECSStrokeInputTimeoutCreateSystem::Execute() {
    for (GameEntity* player : players) {
        const int32_t last = player->eCSStrokeContact().StrokeTick + StrokeWindowTicks(*player, parameters);
        // With StrokeTick 100 and a window of 5, the mark is set at tick 105. One tick later,
        // ECSStrokeInputCreatorSystem would treat the stroke as late.
        if (player->eCSClock().Tick == last) player->setECSStrokeInputTimeout(true);
    }
}

ECSStrokeInputTimeoutCleanupSystem::ECSStrokeInputTimeoutCleanupSystem(GameContext& game)
    : players(Needs(game.GetGroup(GameMatcher::ECSStrokeInputTimeout))) {}

void ECSStrokeInputTimeoutCleanupSystem::Execute() {
    // A mark left in place would cause strokes to be saved again in later steps.
    for (GameEntity* player : players) player->setECSStrokeInputTimeout(false);
}

}  // namespace Gameplay
