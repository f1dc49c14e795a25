/*
 * Makes the swipe trail follow the finger, colours it by the power of the shot, and animates it
 * when a stroke comes too late. The systems share the gesture recognizer's InputThrottle: while it
 * has data, a swipe is in progress, and its first and last points place the trail. Components on
 * the swipe entity decide which steps apply to it: enabled, visible or expired.
 */
#include "court/hud/touch/SwipeVisualSystems.h"

#include "court/hud/touch/SwipeBarSystems.h"
#include "court/hud/touch/SwipePower.h"
#include "court/hud/touch/TouchFeedbackSystems.h"
#include "court/presentation/touch/ISwipeTrail.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"

namespace Gameplay {

namespace {

// Enabled swipes react to touches and get a new gradient. Visible ones are only moved or animated.
constexpr auto EnabledSwipes =
    GameMatcher::AllOf(GameMatcher::ECSSwipeVisual, GameMatcher::ECSOwner, GameMatcher::ECSEnabled);
constexpr auto VisibleSwipes =
    GameMatcher::AllOf(GameMatcher::ECSSwipeVisual, GameMatcher::ECSOwner, GameMatcher::ECSVisible);

}  // namespace

ECSSwipeVisualSystem::ECSSwipeVisualSystem(GameContext& game, GestureRecognizerController& gestures)
    : gestures(gestures),
      enabled(game.GetGroup(EnabledSwipes)),
      visible(game.GetGroup(VisibleSwipes.NoneOf(GameMatcher::ECSTimer))),
      expired(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSSwipeVisual, GameMatcher::ECSOwner, GameMatcher::ECSExpired))) {}

void ECSSwipeVisualSystem::Execute() {
    // Read once, so that all the steps of this run agree on whether there is a swipe.
    const bool isSwiping = gestures.InputThrottle.HasData();
    for (const GameEntity* swipe : enabled) {
        const auto& [trail, color] = swipe->eCSSwipeVisual();
        if (isSwiping) {
            trail->Show();
            trail->Touch();
            color->Touch();
            FollowFinger(*swipe);
        } else {
            // Letting go doesn't hide the trail. It stays until the entity is marked as expired,
            // which the last loop handles.
            trail->Untouch();
            color->Untouch();
        }
    }
    if (isSwiping) {
        // Keeps a trail moving with the finger when it is visible but no longer enabled. Trails
        // with a timer are left out and stay where they are.
        for (const GameEntity* swipe : visible) FollowFinger(*swipe);
    }
    for (const GameEntity* swipe : expired) swipe->eCSSwipeVisual().Trail->Hide();
}

void ECSSwipeVisualSystem::FollowFinger(const GameEntity& swipe) const {
    InputThrottle& finger = gestures.InputThrottle;
    // The newest point is passed first and the start of the swipe second.
    swipe.eCSSwipeVisual().Trail->SetSwipePosition(finger.GetThrottledLast(), finger.GetThrottledFirst());
}

ECSSwipeColorVisualSystem::ECSSwipeColorVisualSystem(GameContext& game, GestureRecognizerController& gestures)
    : gestures(gestures),
      enabled(game.GetGroup(EnabledSwipes)),
      swipingPlayers(game.GetGroup(GameMatcher::ECSSwipeTime)),
      aimingPlayers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSLocalPlayer, GameMatcher::ECSAim))) {}

void ECSSwipeColorVisualSystem::Execute() {
    if (!gestures.InputThrottle.HasData() || swipingPlayers.Empty()) return;
    for (const GameEntity* swipe : enabled) {
        const auto& [trail, color] = swipe->eCSSwipeVisual();
        for (const GameEntity* player : aimingPlayers) {
            // A faster shot gives a higher power and so another gradient: with flight limits of 1
            // and 3 seconds, landing after 1.5 seconds gives 0.75.
            trail->SetGradient(color->GetGradient(PowerOf(player->eCSAim())));
        }
    }
}

ECSLateSwipeVisualSystem::ECSLateSwipeVisualSystem(GameContext& game, InputContext& input)
    : visible(game.GetGroup(VisibleSwipes)), lateStrokes(Needs(input.GetGroup(InputMatcher::ECSLateStrokeInput))) {}

void ECSLateSwipeVisualSystem::Execute() {
    // Trails with a timer are included here, unlike in the visible group of ECSSwipeVisualSystem.
    for (const GameEntity* swipe : visible) swipe->eCSSwipeVisual().Trail->AnimateLateInput();
}

ECSSwipeVisualSystems::ECSSwipeVisualSystems(const GameConfig& config, GestureRecognizerController& gestures,
                                             Contexts& contexts)
    : Feature("Swipe Visual Systems") {
    GameContext& game = contexts.game();
    Add<ECSSwipeBarVisualSystems>(config, contexts);
    Add<ECSSwipeColorVisualSystem>(game, gestures);
    Add<ECSLateSwipeVisualSystem>(game, contexts.input());
    Add<ECSSwipeEnableVisualSystem>(game);
}

}  // namespace Gameplay
