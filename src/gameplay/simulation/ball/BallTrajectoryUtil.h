#pragma once

#include "flight/NewTennisBallTrajectory.h"
#include "model/cards/attributes/GameplayAttributes.h"

// The toss of a serve, and questions to a flight about points of the ground below it, given as (x, z). The
// answers follow the ball's way after the net, so they hold for flights that get there.
namespace Gameplay::BallTrajectoryUtil {

using Metagame::GameplayAttributes;
using Platform::Vector2;
using TrajectoryMath::WorldConstants;

// The launch straight up that rises by the height in that time.
Vector3 GetThrowInitialVelocity(float deltaHeight, float strokeContactTime, const WorldConstants& constants);
Vector3 GetThrowStrokeContactPoint(Vector3 characterPos, const GameplayAttributes& attributes);
Vector3 BallPositionOnPlayerHands(Vector3 characterPos, const GameplayAttributes& attributes);

// Which of two points lies further along the flight: 1 the first, -1 the second, 0 neither.
int ComparePointsIntoPrincipalSpace(Vector3 p1_w, Vector3 p2_w, const NewTennisBallTrajectory& trajectory);
bool XZPositionAfter1stBounce(const NewTennisBallTrajectory& trajectory, Vector2 xzPlanePosition);
bool XZPositionAfter2ndBounce(const NewTennisBallTrajectory& trajectory, Vector2 xzPlanePosition);

// The ball when it is over the point, on the arc that it flies before or after its first bounce.
Vector3 BallVelocityAtXZPosition(const WorldConstants& constants, const NewTennisBallTrajectory& trajectory,
                                 Vector2 xzPlanePosition, bool after1stBounce);
Vector3 GetBallPositionForXZPosition(const WorldConstants& constants, const NewTennisBallTrajectory& trajectory,
                                     Vector2 xzPlanePosition, bool after1stBounce);

}  // namespace Gameplay::BallTrajectoryUtil
