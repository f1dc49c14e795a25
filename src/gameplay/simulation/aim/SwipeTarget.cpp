#include "gameplay/simulation/aim/SwipeTarget.h"

#include "flight/TrajectoryMath.h"

namespace Gameplay {

using Platform::Vector3;

namespace {

// A swipe of length LengthToNet aims at the net itself. Each additional LengthPerMetre moves the target one metre
// farther behind the net. Both lengths are in pixels on a typical phone.
constexpr float LengthToNet = 100.0f;
constexpr float LengthPerMetre = 54.0f;
// Factors for the length of a swipe. Serves have a lower factor, so the same swipe aims at a point closer to the net.
constexpr float ServeFactor = 0.66f;
constexpr float RallyFactor = 1.2f;

// Returns the point on the ground where a swipe crosses the net or its extension to the sides. Returns the middle of
// the net if the swipe is parallel to the net.
Vector3 NetCrossing(Vector3 direction, Vector3 strokePoint) {
    return {TrajectoryMath::GetXAxisIntersectionX(direction, strokePoint), 0.0f, 0.0f};
}

}  // namespace

Vector3 TargetOfSwipe(const CourtSwipe& swipe, Vector3 strokePoint, bool serving) {
    const float length = swipe.length * (serving ? ServeFactor : RallyFactor);
    const Vector3 n = swipe.direction.Normalized();
    return NetCrossing(swipe.direction, strokePoint) + n * (-LengthToNet / LengthPerMetre) +
           n * length / LengthPerMetre;
}

CourtSwipe SwipeTowards(Vector3 target, Vector3 strokePoint, bool serving) {
    const Vector3 direction = Vector3{target.x - strokePoint.x, 0.0f, target.z - strokePoint.z}.Normalized();
    const float behindNet = Dot(target - NetCrossing(direction, strokePoint), direction);
    return {direction, (LengthToNet + behindNet * LengthPerMetre) / (serving ? ServeFactor : RallyFactor)};
}

}  // namespace Gameplay
