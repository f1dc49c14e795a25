/*
 * Builds a swipe entity from touch events, point by point, and removes it at the end.
 * ECSCreateSavedStrokeInputSystem reads the buffer when the touch ends, so the cleanup must come
 * after that system.
 */
#include "gameplay/simulation/inputs/SwipeCaptureSystems.h"

#include "ecs/generated/components/input.h"

namespace Gameplay {

ECSSwipeCaptureSystem::ECSSwipeCaptureSystem(GameContext& game, InputContext& input, GameStateContext& gameState)
    : game(game),
      swipes(game.GetGroup(GameMatcher::ECSSwipe)),
      players(game.GetGroup(GameMatcher::ECSSwipeTime)),
      began(input.GetGroup(InputMatcher::ECSTouchBegan)),
      moved(input.GetGroup(InputMatcher::ECSTouchMoved)),
      held(input.GetGroup(InputMatcher::ECSTouchHold)),
      ended(input.GetGroup(InputMatcher::ECSTouchEnded)),
      breaks(gameState.GetGroup(
          GameStateMatcher::AnyOf(GameStateMatcher::ECSIntermission, GameStateMatcher::ECSEndGame))) {}

void ECSSwipeCaptureSystem::Execute() {
    if (!breaks.Empty()) return;
    // New touches come first, so that other events of the same batch find a swipe to extend. If no
    // player has ECSSwipeTime, no swipe is started.
    for (const InputEntity* touch : began) {
        if (players.Empty()) continue;
        ECSSwipeBuffer buffer;
        // The first point has no predecessor, hence the time step of 0.
        buffer.AddPoint(touch->eCSTouchBegan().Position, 0.0f);
        game.CreateEntity()->AddECSSwipe(std::move(buffer));
    }
    for (const InputEntity* touch : moved) AddPoint(touch->eCSTouchMoved());
    for (const InputEntity* touch : held) AddPoint(touch->eCSTouchHold());
    for (const InputEntity* touch : ended) AddPoint(touch->eCSTouchEnded());
}

// Accepts any touch component with Position and DeltaTime. If there is no swipe, the point is
// dropped.
template <class Touch>
void ECSSwipeCaptureSystem::AddPoint(const Touch& touch) {
    for (const GameEntity* swipe : swipes) swipe->eCSSwipe().Buffer.AddPoint(touch.Position, touch.DeltaTime);
}

ECSSwipeCleanupSystem::ECSSwipeCleanupSystem(GameContext& game, InputContext& input)
    : swipes(Needs(game.GetGroup(GameMatcher::ECSSwipe))),
      ends(Needs(input.GetGroup(InputMatcher::AnyOf(InputMatcher::ECSTouchEnded, InputMatcher::ECSStrokeInput)))) {}

void ECSSwipeCleanupSystem::Execute() {
    // After a strike the finger may still be down; its further points then find no swipe to
    // extend.
    if (ends.Empty()) return;
    for (GameEntity* swipe : swipes) swipe->Destroy();
}

}  // namespace Gameplay
