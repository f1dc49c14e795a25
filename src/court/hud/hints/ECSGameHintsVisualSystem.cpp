#include "court/hud/hints/ECSGameHintsVisualSystem.h"

#include <limits>

#include "court/presentation/touch/SwipeController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/practice.h"
#include "ecs/generated/components/rules.h"
#include "metagame/caches/account/IPlayerCacheReadonly.h"
#include "metagame/caches/account/PlayerTutorialCache.h"

namespace Gameplay {

namespace {

constexpr int32_t SwipeToServeTicksDuration = 46;
constexpr int32_t SwipeToServeTicksCooldown = 30;

void SetActive(const GameEntity& hint, bool active) { hint.eCSSwipeToServeVisual().Visual->Object().SetActive(active); }

void Schedule(GameEntity& hint, int32_t cooldown) {
    SetActive(hint, false);
    hint.eCSSwipeToServeVisual().TicksRemaining = SwipeToServeTicksDuration;
    hint.eCSSwipeToServeVisual().TicksCooldown = cooldown;
    hint.setECSScheduled(true);
    hint.setECSShowing(false);
}

void TurnOff(GameEntity& hint) {
    hint.setECSShowing(false);
    hint.setECSScheduled(false);
    SetActive(hint, false);
}

// Places the hint in the server's half of the court, just across the centre line from the server. The hint points in
// the direction of the serve.
void Place(const GameEntity& hint, const GameEntity& server) {
    const Platform::Vector3 place = server.eCSPosition().Position;
    const float side = place.x >= 0.0f ? 1.0f : -1.0f;
    Platform::Transform& transform = hint.eCSSwipeToServeVisual().Visual->Object().transform;
    const bool isFar = place.z >= 0.0f;
    transform.SetPosition({-0.1f * side, 0.0f, isFar ? 7.0f : -7.0f});
    transform.SetRotation(Platform::Quaternion::Euler({0.0f, isFar ? 180.0f + 15.0f * side : -15.0f * side, 0.0f}));
}

}  // namespace

ECSGameHintsVisualSystem::ECSGameHintsVisualSystem(GameContext& game, GameStateContext& gameState)
    : hints(Needs(game.GetGroup(GameMatcher::ECSSwipeToServeVisual))),
      scheduledHints(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSSwipeToServeVisual, GameMatcher::ECSScheduled)
                                       .NoneOf(GameMatcher::ECSShowing))),
      unscheduledHints(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSSwipeToServeVisual)
                                         .NoneOf(GameMatcher::ECSScheduled, GameMatcher::ECSShowing))),
      visibleHints(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSSwipeToServeVisual, GameMatcher::ECSShowing))),
      servers(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSLocalPlayer, GameMatcher::ECSServer, GameMatcher::ECSPosition))),
      notServers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSLocalPlayer).NoneOf(GameMatcher::ECSServer))),
      caches(game.GetGroup(GameMatcher::ECSMetagameCache)),
      shownRallyStarts(gameState.GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSLocalGameState, GameStateMatcher::ECSStartRally))),
      onboardingMatches(gameState.GetGroup(GameStateMatcher::ECSOnboardFullMatch)),
      shownEnds(gameState.GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSLocalGameState, GameStateMatcher::ECSEndGame))) {}

void ECSGameHintsVisualSystem::Execute() {
    for (const GameEntity* account : caches) {
        const ECSMetagameCacheComponent& cache = account->eCSMetagameCache();
        const bool isLearning = cache.TutorialCache->ShouldPlayOnboard();
        if (!isLearning && onboardingMatches.Empty()) continue;
        for (const GameEntity* server : servers) ScheduleFor(*server, isLearning, cache.PlayerCache->TotalMatches());
        TurnOnWhenServing();
        for (const GameEntity* server : servers) {
            for (const GameEntity* hint : visibleHints) Place(*hint, *server);
        }
        TurnOffWhenNotServing();
        if (shownRallyStarts.Empty()) continue;
        for (GameEntity* hint : hints) TurnOff(*hint);
    }
}

// Schedules a hint on how to serve. How often it appears depends on the match:
// - The tutorial's full match: repeatedly.
// - Other matches during the onboarding: only after a missed serve, and never in the player's second and third match.
// - All other matches: never.
void ECSGameHintsVisualSystem::ScheduleFor(const GameEntity& server, bool isLearning, int32_t totalMatches) const {
    const bool helpsAfterMisses = isLearning && totalMatches != 1 && totalMatches != 2;
    if (shownEnds.Empty()) {
        if (helpsAfterMisses && server.eCSServer().TimesTried > 0) {
            for (GameEntity* hint : unscheduledHints) Schedule(*hint, SwipeToServeTicksCooldown);
        }
        if (!onboardingMatches.Empty()) {
            for (GameEntity* hint : unscheduledHints) Schedule(*hint, 3 * SwipeToServeTicksCooldown);
        }
    }
    CountDownVisible();
}

void ECSGameHintsVisualSystem::CountDownVisible() const {
    for (GameEntity* hint : visibleHints) {
        if (--hint->eCSSwipeToServeVisual().TicksRemaining < 1) TurnOff(*hint);
    }
}

void ECSGameHintsVisualSystem::TurnOnWhenServing() const {
    if (!shownEnds.Empty()) return;
    for (const GameEntity* server : servers) {
        for (GameEntity* hint : scheduledHints) {
            if (--hint->eCSSwipeToServeVisual().TicksCooldown >= 1) continue;
            Place(*hint, *server);
            hint->setECSShowing(true);
            hint->setECSScheduled(false);
            SetActive(*hint, true);
        }
    }
}

void ECSGameHintsVisualSystem::TurnOffWhenNotServing() const {
    if (notServers.Empty()) return;
    for (GameEntity* hint : hints) {
        hint->setECSBlocked(false);
        hint->eCSSwipeToServeVisual().TicksCooldown = std::numeric_limits<int32_t>::max();
        TurnOff(*hint);
    }
}

}  // namespace Gameplay
