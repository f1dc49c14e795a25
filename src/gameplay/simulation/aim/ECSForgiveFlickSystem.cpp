#include "gameplay/simulation/aim/ECSForgiveFlickSystem.h"

#include <algorithm>
#include <cmath>

#include "ecs/generated/components/flight.h"
#include "gameplay/simulation/aim/SwipeTarget.h"

namespace Gameplay {

namespace {

// Distances from the net and from the centre line, in metres. A swipe that aims beyond Deepest or Widest is corrected
// to this limit. Beyond DeepestForgiven or WidestForgiven, the swipe isn't corrected, so that the player sees the ball
// go out.
constexpr float Deepest = 10.0f, DeepestForgiven = 16.0f;
constexpr float Widest = 3.0f, WidestForgiven = 6.0f;

float Forgive(float aim, float most, float mostForgiven) {
    return std::abs(aim) > mostForgiven ? aim : std::clamp(aim, -most, most);
}

}  // namespace

ECSForgiveFlickSystem::ECSForgiveFlickSystem(Contexts& contexts)
    : players(contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSStrokeInfo, GameMatcher::ECSStrokeContact)
                                           .NoneOf(GameMatcher::ECSServing))),
      lessons(contexts.gameState().GetGroup(GameStateMatcher::ECSOnboardHandler)) {}

void ECSForgiveFlickSystem::Execute() {
    if (lessons.Empty()) return;
    for (const GameEntity* player : players) {
        const Platform::Vector3 from = player->eCSStrokeContact().StrokePoint;
        ECSStrokeInfoComponent& info = player->eCSStrokeInfo();
        const Platform::Vector3 aim = TargetOfSwipe({info.AimDirection, info.SwipeLength}, from, false);
        const Platform::Vector3 forgiven{Forgive(aim.x, Widest, WidestForgiven), aim.y,
                                         Forgive(aim.z, Deepest, DeepestForgiven)};
        if (forgiven == aim) continue;
        const CourtSwipe swipe = SwipeTowards(forgiven, from, false);
        info.AimDirection = swipe.direction;
        info.SwipeLength = swipe.length;
    }
}

}  // namespace Gameplay
