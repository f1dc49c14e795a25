/*
 * Answers where the ball is, and how fast it flies, above a given point on the ground, and
 * provides the positions and velocity for the serve's throw. The flight is treated as
 * two-dimensional, in the vertical plane that the ball follows after the net. Points are compared
 * by their distance along this plane.
 */
#include "gameplay/simulation/ball/BallTrajectoryUtil.h"

#include "core/util/VectorExtensionUtil.h"

namespace Gameplay::BallTrajectoryUtil {

using TrajectoryMath::PlaneBasis;
using Utils::VectorExtensionUtil::To2d;
using Utils::VectorExtensionUtil::To3d;

namespace {

// Returns the vertical plane in which the ball flies shortly after crossing the net. Before the net, the plane can be a
// different one, because the net can deflect the ball.
PlaneBasis PlaneAfterNet(const NewTennisBallTrajectory& trajectory) {
    return trajectory.Plane(trajectory.CrossNetTime() + 0.1f);
}

// The result is negative for points behind the origin.
float Forward(Vector3 groundPoint, Vector3 origin, const PlaneBasis& plane) {
    return TrajectoryMath::WorldToPrincipalPosition(groundPoint, origin, plane).x;
}

// Both distances are measured from the launch, so they can be compared. A point exactly at the
// bounce doesn't lie beyond it.
bool LiesBeyondBounce(int n, const NewTennisBallTrajectory& trajectory, Vector2 xzPlanePosition) {
    const PlaneBasis plane = PlaneAfterNet(trajectory);
    const Vector3 launch = trajectory.PositionAtTime(0.0f);
    return Forward(To3d(xzPlanePosition), launch, plane) > Forward(trajectory.BouncePosition(n), launch, plane);
}

// The part of the flight in which the ball passes above the given point: either before or after the first bounce. `x_p`
// is the horizontal distance from the start of this part to the point.
struct Arc {
    Arc(const NewTennisBallTrajectory& trajectory, Vector2 xzPlanePosition, bool after1stBounce)
        : plane(PlaneAfterNet(trajectory)),
          startTime(after1stBounce ? trajectory.TimeTillNthBounce(1) : 0.0f),
          start(trajectory.PositionAtTime(startTime)),
          velocity_p(TrajectoryMath::WorldToPrincipalVelocity(trajectory.VelocityAtTime(startTime), plane)),
          x_p(Forward(To3d(xzPlanePosition), start, plane)) {}

    // The order of these fields matters: members are initialized in this order, and the later ones
    // are calculated from plane, startTime and start.
    PlaneBasis plane;
    float startTime;
    Vector3 start;
    Vector2 velocity_p;
    float x_p;
};

}  // namespace

// Only the displacement matters, so the throw is calculated from the origin to a point deltaHeight
// above it.
Vector3 GetThrowInitialVelocity(float deltaHeight, float strokeContactTime, const WorldConstants& constants) {
    return TrajectoryMath::GetWorldSpaceInitialVelocity(constants, Vector3::Zero, Vector3::Up * deltaHeight,
                                                        strokeContactTime);
}

// Ignores the height of characterPos. With a Height() of 1.8, the contact point is at 2.7, and the
// ball in the player's hands is at 1.35.
Vector3 GetThrowStrokeContactPoint(Vector3 characterPos, const GameplayAttributes& attributes) {
    return {characterPos.x, 1.5f * attributes.Height(), characterPos.z};
}

Vector3 BallPositionOnPlayerHands(Vector3 characterPos, const GameplayAttributes& attributes) {
    return {characterPos.x, 0.75f * attributes.Height(), characterPos.z};
}

// Returns 1 if the first point is farther along the flight, -1 if the second one is, and 0 if they
// are level. Heights are dropped before the comparison.
int ComparePointsIntoPrincipalSpace(Vector3 p1_w, Vector3 p2_w, const NewTennisBallTrajectory& trajectory) {
    const PlaneBasis plane = PlaneAfterNet(trajectory);
    const Vector3 launch = trajectory.PositionAtTime(0.0f);
    const float first = Forward(To3d(To2d(p1_w)), launch, plane);
    const float second = Forward(To3d(To2d(p2_w)), launch, plane);
    return first > second ? 1 : first < second ? -1 : 0;
}

bool XZPositionAfter1stBounce(const NewTennisBallTrajectory& trajectory, Vector2 xzPlanePosition) {
    return LiesBeyondBounce(1, trajectory, xzPlanePosition);
}

bool XZPositionAfter2ndBounce(const NewTennisBallTrajectory& trajectory, Vector2 xzPlanePosition) {
    return LiesBeyondBounce(2, trajectory, xzPlanePosition);
}

Vector3 BallVelocityAtXZPosition(const WorldConstants& constants, const NewTennisBallTrajectory& trajectory,
                                 Vector2 xzPlanePosition, bool after1stBounce) {
    const Arc arc(trajectory, xzPlanePosition, after1stBounce);
    // The calculated time counts from the start of the arc. If the bounce is at 1.2 s and the ball
    // needs another 0.4 s, the velocity is taken at 1.6 s.
    return trajectory.VelocityAtTime(
        arc.startTime + TrajectoryMath::TimeToReachXInPrincipalSpace(constants, arc.velocity_p.x, arc.x_p));
}

Vector3 GetBallPositionForXZPosition(const WorldConstants& constants, const NewTennisBallTrajectory& trajectory,
                                     Vector2 xzPlanePosition, bool after1stBounce) {
    const Arc arc(trajectory, xzPlanePosition, after1stBounce);
    const float y_p =
        TrajectoryMath::YPositionAtXPositionPrincipalSpace(constants, arc.x_p, arc.velocity_p.x, arc.velocity_p.y);
    // x_p and y_p are relative to the start of the arc, so the conversion needs the same start and
    // plane. The result lies in the plane of flight, even if the given point is beside it.
    return TrajectoryMath::PrincipalToWorldPosition(arc.start, arc.x_p, y_p, arc.plane);
}

}  // namespace Gameplay::BallTrajectoryUtil
