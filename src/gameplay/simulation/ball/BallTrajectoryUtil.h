#pragma once

#include "flight/NewTennisBallTrajectory.h"
#include "model/cards/attributes/GameplayAttributes.h"

// Functions for the ball toss of a serve, and for finding where a flying ball passes above a point on the ground. Such
// points are (x, z). The functions with a `trajectory` only work for balls that get over the net, because they use the
// ball's direction after the net.
namespace Gameplay::BallTrajectoryUtil {

using Metagame::GameplayAttributes;
using Platform::Vector2;
using TrajectoryMath::WorldConstants;

// Returns the launch velocity for a ball that is tossed straight up. After strokeContactTime seconds, the ball is
// deltaHeight above the hand.
Vector3 GetThrowInitialVelocity(float deltaHeight, float strokeContactTime, const WorldConstants& constants);
Vector3 GetThrowStrokeContactPoint(Vector3 characterPos, const GameplayAttributes& attributes);
Vector3 BallPositionOnPlayerHands(Vector3 characterPos, const GameplayAttributes& attributes);

// Returns which of two points the ball passes later: 1 for `p1_w`, -1 for `p2_w`, and 0 if it passes both at the same
// time.
int ComparePointsIntoPrincipalSpace(Vector3 p1_w, Vector3 p2_w, const NewTennisBallTrajectory& trajectory);
bool XZPositionAfter1stBounce(const NewTennisBallTrajectory& trajectory, Vector2 xzPlanePosition);
bool XZPositionAfter2ndBounce(const NewTennisBallTrajectory& trajectory, Vector2 xzPlanePosition);

// The next two functions return the ball's velocity or position when it passes above the given point. `after1stBounce`
// selects whether they look at the flight before or after the first bounce.
Vector3 BallVelocityAtXZPosition(const WorldConstants& constants, const NewTennisBallTrajectory& trajectory,
                                 Vector2 xzPlanePosition, bool after1stBounce);
Vector3 GetBallPositionForXZPosition(const WorldConstants& constants, const NewTennisBallTrajectory& trajectory,
                                     Vector2 xzPlanePosition, bool after1stBounce);

}  // namespace Gameplay::BallTrajectoryUtil
