#include "gameplay/rules/rally/StrokeCounterSystems.h"

#include "ecs/generated/components/rules.h"

namespace Gameplay {

ECSPreviousRallyStrokeCounterSystem::ECSPreviousRallyStrokeCounterSystem(GameContext& game, GameStateContext& gameState)
    : ReactiveSystem(gameState.GetGroup(GameStateMatcher::ECSIntermission)),
      counters(game.GetGroup(GameMatcher::ECSRallyStrokeCounter)) {}

void ECSPreviousRallyStrokeCounterSystem::Execute(const Entities&) {
    for (GameEntity* counter : counters) {
        counter->ReplaceECSPreviousRallyStrokeCounter(counter->eCSRallyStrokeCounter().Count);
    }
}

ECSStrokeCounterResetSystem::ECSStrokeCounterResetSystem(GameContext& game, GameStateContext& gameState)
    : ReactiveSystem(gameState.GetGroup(GameStateMatcher::ECSIntermission)),
      counters(game.GetGroup(GameMatcher::ECSRallyStrokeCounter)) {
    collector.Watch(gameState.GetGroup(GameStateMatcher::ECSRetryServe), Ecs::GroupEvent::Added);
}

void ECSStrokeCounterResetSystem::Execute(const Entities&) {
    for (GameEntity* counter : counters) counter->eCSRallyStrokeCounter().Count = 0;
}

ECSStrokeCounterSystem::ECSStrokeCounterSystem(GameContext& game)
    : collisions(game.GetGroup(GameMatcher::ECSStrokeCollision)),
      counters(game.GetGroup(GameMatcher::ECSRallyStrokeCounter)) {}

void ECSStrokeCounterSystem::Execute() {
    const auto strokes = static_cast<int32_t>(collisions.Count());
    for (GameEntity* counter : counters) counter->eCSRallyStrokeCounter().Count += strokes;
}

ECSStrokeCounterSystems::ECSStrokeCounterSystems(Contexts& contexts) : Feature("Stroke Counter Systems") {
    // Store the old count before resetting it. Count the strokes of this step last, because they belong to the new
    // rally.
    Add<ECSPreviousRallyStrokeCounterSystem>(contexts.game(), contexts.gameState());
    Add<ECSStrokeCounterResetSystem>(contexts.game(), contexts.gameState());
    Add<ECSStrokeCounterSystem>(contexts.game());
}

}  // namespace Gameplay
