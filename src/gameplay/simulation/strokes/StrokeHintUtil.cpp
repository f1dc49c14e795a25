#include "gameplay/simulation/strokes/StrokeHintUtil.h"

#include <cmath>

#include "flight/NewTennisBallTrajectory.h"
#include "gameplay/simulation/geometry/GeometryUtil.h"

namespace Gameplay::StrokeHintUtil {

StrokeHint GetHint(const NewTennisBallTrajectory& flight, Platform::Rect inbounds) {
    const Vector3 start = flight.PositionAtTime(0.0f);
    const Vector3 bounce = flight.PositionAtTime(flight.TimeTillNthBounce(1));
    const Vector2 shot{bounce.x - start.x, bounce.z - start.z};
    const Vector2 center = inbounds.Center();
    const Vector2 toCenter = center - Vector2{start.x, start.z};

    if (!(toCenter.y * shot.y > 0.0f)) return StrokeHint::SwipeUpwards;
    if (!(center.y * bounce.z > 0.0f)) return StrokeHint::SwipeFarther;
    // All shots of this length land on a circle around the player. If the circle crosses the area's border twice, the
    // same shot would have landed inside with another direction, so only the direction was wrong. Otherwise, the shot
    // was too long.
    if (GeometryUtil::RectCircleIntersectionCount({start.x, start.z}, shot.Magnitude(), inbounds) != 2) {
        return StrokeHint::SwipeShorter;
    }
    return shot.y * toCenter.x - shot.x * toCenter.y > 0.0f ? StrokeHint::SwipeRight : StrokeHint::SwipeLeft;
}

StrokeHint GetHint(Platform::Vector3 hitPosition, Platform::Vector3 targetPosition) {
    const float aside = hitPosition.x - targetPosition.x;
    const float beyond = hitPosition.z - targetPosition.z;
    if (std::abs(aside) >= std::abs(beyond)) return aside > 0.0f ? StrokeHint::SwipeLeft : StrokeHint::SwipeRight;
    return beyond > 0.0f ? StrokeHint::SwipeShorter : StrokeHint::SwipeFarther;
}

const char* GetHintMessageKey(StrokeHint hint) {
    switch (hint) {
        case StrokeHint::SwipeRight: return "gameplay_hint_aim_further_right";
        case StrokeHint::SwipeLeft: return "gameplay_hint_aim_further_left";
        case StrokeHint::SwipeFarther: return "gameplay_hint_swipe_farther";
        case StrokeHint::SwipeUpwards: return "gameplay_hint_swipe_upwards";
        default: return "gameplay_hint_swipe_shorter";
    }
}

}  // namespace Gameplay::StrokeHintUtil
