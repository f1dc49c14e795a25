#pragma once

#include "flight/NewTennisBallTrajectory.h"
#include "flight/OfficialReviewUtil.h"

namespace Gameplay {

// Returns the mark that the ball leaves on the ground at its first bounce.
OfficialReviewUtil::BallEllipse GetBallEllipse(const NewTennisBallTrajectory& trajectory);
bool BallWillLandInBounds(const Platform::Rect& inboundsRect, const NewTennisBallTrajectory& trajectory);

}  // namespace Gameplay
