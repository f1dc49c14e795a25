#include "gameplay/rules/timers/FixedTimerSystems.h"

#include "ecs/generated/components/core.h"

namespace Gameplay {

namespace {

template <class Matcher, class Entity>
const Ecs::Group<Entity>& Finished(Ecs::Context<Entity>& context) {
    return context.GetGroup(
        Matcher::AllOf(Matcher::ECSExpired, Matcher::ECSDestroyWhenExpired).NoneOf(Matcher::ECSPaused));
}
template <class Matcher, class Entity>
const Ecs::Group<Entity>& Kept(Ecs::Context<Entity>& context) {
    return context.GetGroup(Matcher::AllOf(Matcher::ECSExpired).NoneOf(Matcher::ECSDestroyWhenExpired));
}
template <class Matcher, class Entity>
const Ecs::Group<Entity>& Running(Ecs::Context<Entity>& context) {
    return context.GetGroup(Matcher::AllOf(Matcher::ECSFixedTimer).NoneOf(Matcher::ECSExpired, Matcher::ECSPaused));
}

constexpr auto DestroyAll = [](const auto& group) {
    for (auto* entity : group) entity->Destroy();
};
constexpr auto ClearAll = [](const auto& group) {
    for (auto* entity : group) entity->setECSExpired(false);
};
constexpr auto CountDown = [](const auto& group) {
    for (auto* entity : group) {
        // Change the component in place, so that observers are only notified when a timer starts or ends, not in every
        // tick.
        if (int32_t& ticks = entity->eCSFixedTimer().Ticks; ticks > 1) {
            --ticks;
            continue;
        }
        entity->setECSExpired(true);
        entity->RemoveECSFixedTimer();
    }
};

}  // namespace

ECSFixedTimerCleanupSystem::ECSFixedTimerCleanupSystem(GameContext& game, GameStateContext& gameState,
                                                       TimeoutContext& timeout)
    : game{Finished<GameMatcher>(game), Kept<GameMatcher>(game)},
      gameState{Finished<GameStateMatcher>(gameState), Kept<GameStateMatcher>(gameState)},
      timeout{Finished<TimeoutMatcher>(timeout), Kept<TimeoutMatcher>(timeout)} {
    NeedsOneOf(game.GetGroup(GameMatcher::ECSExpired), gameState.GetGroup(GameStateMatcher::ECSExpired),
               timeout.GetGroup(TimeoutMatcher::ECSExpired));
}

void ECSFixedTimerCleanupSystem::Execute() {
    DestroyAll(game.finished);
    DestroyAll(gameState.finished);
    DestroyAll(timeout.finished);
    ClearAll(game.kept);
    ClearAll(gameState.kept);
    ClearAll(timeout.kept);
}

ECSFixedTimerSystem::ECSFixedTimerSystem(GameContext& game, GameStateContext& gameState, TimeoutContext& timeout)
    : game(Running<GameMatcher>(game)),
      gameState(Running<GameStateMatcher>(gameState)),
      timeout(Running<TimeoutMatcher>(timeout)) {
    NeedsOneOf(this->game, this->gameState, this->timeout);
}

void ECSFixedTimerSystem::Execute() {
    CountDown(game);
    CountDown(gameState);
    CountDown(timeout);
}

ECSFixedTimerSystems::ECSFixedTimerSystems(Contexts& contexts) : Feature("Fixed Timer Systems") {
    Add<ECSFixedTimerCleanupSystem>(contexts.game(), contexts.gameState(), contexts.timeout());
    Add<ECSFixedTimerSystem>(contexts.game(), contexts.gameState(), contexts.timeout());
}

}  // namespace Gameplay
