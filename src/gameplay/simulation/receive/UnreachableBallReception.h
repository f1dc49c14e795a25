#pragma once

#include "platform/math/Vector3.h"

class GameEntity;

namespace Gameplay {

class NewTennisBallTrajectory;

// Calculates how far a player runs if they can't reach the ball. They run until the ball has bounced `bounce` times,
// because it can't be struck after that.
namespace UnreachableBallReception {

using Platform::Vector3;

// Returns true if the ball passes the player before they are able to swing.
bool IsFlyBy(const GameEntity& player, const NewTennisBallTrajectory& trajectory);

// Returns where the player is when the ball has bounced `bounce` times, if they run towards `reception`.
Vector3 GetUnreachableBallReception(int bounce, const GameEntity& player, const NewTennisBallTrajectory& trajectory,
                                    Vector3 reception);

// Returns where the player is when a ball that clips the net has bounced `bounce` times. The player first runs towards
// `beforeLetReception`. When the ball touches the net, they change direction towards `reception`.
Vector3 GetLetReceivePositionUntilBounce(int bounce, const GameEntity& player,
                                         const NewTennisBallTrajectory& trajectory, Vector3 reception,
                                         Vector3 beforeLetReception, float timeTillLetReaction);

// Returns where the player is when the ball hits the net, if they run towards `reception`.
Vector3 GetNotCrossNetBallReception(const GameEntity& player, const NewTennisBallTrajectory& trajectory,
                                    Vector3 reception);

}  // namespace UnreachableBallReception
}  // namespace Gameplay
