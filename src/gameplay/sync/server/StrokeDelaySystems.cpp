#include "gameplay/sync/server/StrokeDelaySystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"

namespace Gameplay {

ECSServerPlayerStrokeDelayCancelSystem::ECSServerPlayerStrokeDelayCancelSystem(InputContext& input,
                                                                               TimeoutContext& timeout)
    : reports(Needs(input.GetGroup(InputMatcher::ECSTimeToOpponentStrikeInput))), timeout(timeout) {}

void ECSServerPlayerStrokeDelayCancelSystem::Execute() {
    for (InputEntity* report : reports) {
        const int32_t playerId = report->eCSTimeToOpponentStrikeInput().OwnerId;
        for (TimeoutEntity* delay : timeout.GetEntitiesWithECSStrokeDelay(playerId)) delay->setECSExpired(true);
    }
}

ECSServerPlayerStrokeDelayCreateSystem::ECSServerPlayerStrokeDelayCreateSystem(GameContext& game, InputContext& input,
                                                                               TimeoutContext& timeout)
    : game(game), strokes(Needs(input.GetGroup(InputMatcher::ECSStrokeInput))), timeout(timeout) {}

void ECSServerPlayerStrokeDelayCreateSystem::Execute() {
    for (InputEntity* entity : strokes) {
        const ECSStrokeInputComponent& stroke = entity->eCSStrokeInput();
        const GameEntity& striker = *game.GetEntitiesWithECSPlayer(stroke.OwnerId).SingleEntity();
        if (!striker.hasECSStroking()) continue;  // the stroke didn't start a swing
        const int32_t duration = striker.eCSStroking().CollisionTick - striker.eCSStroking().StartTick;
        TimeoutEntity* delay = timeout.CreateEntity();
        delay->AddECSStrokeDelay(stroke.OwnerId, stroke.BallId, striker.eCSClock().Tick, duration);
        delay->AddECSFixedTimer(duration);
        delay->setECSDestroyWhenExpired(true);
    }
}

ECSServerStrokeDelaySystems::ECSServerStrokeDelaySystems(Contexts& contexts) : Feature("Server Stroke Delay Systems") {
    Add<ECSServerPlayerStrokeDelayCancelSystem>(contexts.input(), contexts.timeout());
    Add<ECSServerPlayerStrokeDelayCreateSystem>(contexts.game(), contexts.input(), contexts.timeout());
}

ECSRemoveDelayStrokeToleranceSystem::ECSRemoveDelayStrokeToleranceSystem(InputContext& input, GameContext& game)
    : ReactiveSystem(
          input.GetGroup(InputMatcher::AnyOf(InputMatcher::ECSStrokeInput, InputMatcher::ECSPreStrokeInput))),
      game(game),
      players(game.GetGroup(GameMatcher::ECSPlayer)),
      tolerant(game.GetGroup(GameMatcher::ECSDelayStrokeTolerance)) {}

bool ECSRemoveDelayStrokeToleranceSystem::Filter(InputEntity* entity) {
    if (entity->hasECSStrokeInput() &&
        !game.GetEntitiesWithECSSavedStrokeInput(entity->eCSStrokeInput().OwnerId).Empty()) {
        return true;
    }
    // On the match server, count only the human player's stroke. In the tutorial, the human is always the first player,
    // and the bot is the second one.
    return entity->hasECSPreStrokeInput() &&
           entity->eCSPreStrokeInput().OwnerId == players.GetEntities()[0]->eCSPlayer().Id;
}

void ECSRemoveDelayStrokeToleranceSystem::Execute(const Entities&) {
    for (GameEntity* entity : tolerant) entity->RemoveECSDelayStrokeTolerance();
}

}  // namespace Gameplay
