#pragma once

#include "flight/NewTennisBallTrajectory.h"
#include "model/cards/attributes/GameplayAttributes.h"

// Functions for the ball toss of a serve, and for calculating where a flying ball passes above a point on the ground,
// given as (x, z). The functions with a `trajectory` only work for balls that get over the net, because they use the
// ball's direction after the net.
namespace Gameplay::BallTrajectoryUtil {

using Metagame::GameplayAttributes;
using Platform::Vector2;
using TrajectoryMath::WorldConstants;

// Returns the velocity of a toss straight up that rises by deltaHeight in strokeContactTime seconds.
Vector3 GetThrowInitialVelocity(float deltaHeight, float strokeContactTime, const WorldConstants& constants);
Vector3 GetThrowStrokeContactPoint(Vector3 characterPos, const GameplayAttributes& attributes);
Vector3 BallPositionOnPlayerHands(Vector3 characterPos, const GameplayAttributes& attributes);

// Returns which of two points the ball passes later: 1 for `p1_w`, -1 for `p2_w`, and 0 if it passes both at the same
// time.
int ComparePointsIntoPrincipalSpace(Vector3 p1_w, Vector3 p2_w, const NewTennisBallTrajectory& trajectory);
bool XZPositionAfter1stBounce(const NewTennisBallTrajectory& trajectory, Vector2 xzPlanePosition);
bool XZPositionAfter2ndBounce(const NewTennisBallTrajectory& trajectory, Vector2 xzPlanePosition);

// These two functions return the ball's velocity or position where it passes above the given point. `after1stBounce`
// selects whether to look before or after the ball's first bounce.
Vector3 BallVelocityAtXZPosition(const WorldConstants& constants, const NewTennisBallTrajectory& trajectory,
                                 Vector2 xzPlanePosition, bool after1stBounce);
Vector3 GetBallPositionForXZPosition(const WorldConstants& constants, const NewTennisBallTrajectory& trajectory,
                                     Vector2 xzPlanePosition, bool after1stBounce);

}  // namespace Gameplay::BallTrajectoryUtil
