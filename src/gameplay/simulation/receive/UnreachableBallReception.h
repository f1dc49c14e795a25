#pragma once

#include "platform/math/Vector3.h"

class GameEntity;

namespace Gameplay {

class NewTennisBallTrajectory;

// Calculates where a player runs if they can't reach the ball. `bounce` is the number of the bounce that ends the
// player's chance to strike.
namespace UnreachableBallReception {

using Platform::Vector3;

// Whether the ball passes the player before they are able to swing.
bool IsFlyBy(const GameEntity& player, const NewTennisBallTrajectory& trajectory);

// Returns how far the player gets towards `reception` before the ball is lost.
Vector3 GetUnreachableBallReception(int bounce, const GameEntity& player, const NewTennisBallTrajectory& trajectory,
                                    Vector3 reception);

// Like GetUnreachableBallReception, but for a ball that clips the net. Until the ball touches the net, the player runs
// to where they would have struck it otherwise.
Vector3 GetLetReceivePositionUntilBounce(int bounce, const GameEntity& player,
                                         const NewTennisBallTrajectory& trajectory, Vector3 reception,
                                         Vector3 beforeLetReception, float timeTillLetReaction);

// Returns how far the player gets towards `reception` before the ball hits the net.
Vector3 GetNotCrossNetBallReception(const GameEntity& player, const NewTennisBallTrajectory& trajectory,
                                    Vector3 reception);

}  // namespace UnreachableBallReception
}  // namespace Gameplay
