#pragma once

#include "flight/NewTennisBallTrajectory.h"
#include "flight/OfficialReviewUtil.h"

namespace Gameplay {

// The mark that a ball leaves where it first bounces.
OfficialReviewUtil::BallEllipse GetBallEllipse(const NewTennisBallTrajectory& trajectory);
bool BallWillLandInBounds(const Platform::Rect& inboundsRect, const NewTennisBallTrajectory& trajectory);

}  // namespace Gameplay
