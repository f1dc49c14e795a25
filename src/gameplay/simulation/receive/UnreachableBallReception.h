#pragma once

#include "platform/math/Vector3.h"

class GameEntity;

namespace Gameplay {

class NewTennisBallTrajectory;

// Where a player runs who will not meet the ball. Bounces are counted to the one at which the ball is lost for him.
namespace UnreachableBallReception {

using Platform::Vector3;

// Whether the ball is past the player before he can swing.
bool IsFlyBy(const GameEntity& player, const NewTennisBallTrajectory& trajectory);

// As far towards the reception as he comes.
Vector3 GetUnreachableBallReception(int bounce, const GameEntity& player, const NewTennisBallTrajectory& trajectory,
                                    Vector3 reception);

// At first he heads for where he would meet the ball if it did not touch the net.
Vector3 GetLetReceivePositionUntilBounce(int bounce, const GameEntity& player,
                                         const NewTennisBallTrajectory& trajectory, Vector3 reception,
                                         Vector3 beforeLetReception, float timeTillLetReaction);

// He gives up when the ball is in the net.
Vector3 GetNotCrossNetBallReception(const GameEntity& player, const NewTennisBallTrajectory& trajectory,
                                    Vector3 reception);

}  // namespace UnreachableBallReception
}  // namespace Gameplay
