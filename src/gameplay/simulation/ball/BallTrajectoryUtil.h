#pragma once

#include "flight/NewTennisBallTrajectory.h"
#include "model/cards/attributes/GameplayAttributes.h"

// Functions for the toss of a serve, and for finding where a flying ball passes over a point on the ground, given as
// (x, z). They use the ball's direction after the net, so they only work for balls that get over it.
namespace Gameplay::BallTrajectoryUtil {

using Metagame::GameplayAttributes;
using Platform::Vector2;
using TrajectoryMath::WorldConstants;

// Returns the velocity of a toss straight up that rises by deltaHeight in strokeContactTime seconds.
Vector3 GetThrowInitialVelocity(float deltaHeight, float strokeContactTime, const WorldConstants& constants);
Vector3 GetThrowStrokeContactPoint(Vector3 characterPos, const GameplayAttributes& attributes);
Vector3 BallPositionOnPlayerHands(Vector3 characterPos, const GameplayAttributes& attributes);

// Compares how far along the flight two points are. Returns 1 if the first one is farther, -1 if the second one is, and
// 0 if neither is.
int ComparePointsIntoPrincipalSpace(Vector3 p1_w, Vector3 p2_w, const NewTennisBallTrajectory& trajectory);
bool XZPositionAfter1stBounce(const NewTennisBallTrajectory& trajectory, Vector2 xzPlanePosition);
bool XZPositionAfter2ndBounce(const NewTennisBallTrajectory& trajectory, Vector2 xzPlanePosition);

// Return the ball's velocity and position when it is over the point, either before or after its first bounce.
Vector3 BallVelocityAtXZPosition(const WorldConstants& constants, const NewTennisBallTrajectory& trajectory,
                                 Vector2 xzPlanePosition, bool after1stBounce);
Vector3 GetBallPositionForXZPosition(const WorldConstants& constants, const NewTennisBallTrajectory& trajectory,
                                     Vector2 xzPlanePosition, bool after1stBounce);

}  // namespace Gameplay::BallTrajectoryUtil
