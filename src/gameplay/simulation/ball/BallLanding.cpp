/*
 * Predicts the mark of the ball's first bounce and checks it against the court.
 */
#include "gameplay/simulation/ball/BallLanding.h"

#include "core/util/VectorExtensionUtil.h"

namespace Gameplay {

using Utils::VectorExtensionUtil::To2d;

OfficialReviewUtil::BallEllipse GetBallEllipse(const NewTennisBallTrajectory& trajectory) {
    // The mark is centred on the bounce and turned along the ball's horizontal direction of flight
    // at that moment.
    const float bounce = trajectory.TimeTillNthBounce(1);
    return {.Alignment = To2d(trajectory.VelocityAtTime(bounce)).Normalized(),
            .Position = To2d(trajectory.PositionAtTime(bounce)),
            .P = 0.08f,
            .Q = 0.12f};
}

// Tests the whole mark, not just its centre.
bool BallWillLandInBounds(const Platform::Rect& inboundsRect, const NewTennisBallTrajectory& trajectory) {
    return OfficialReviewUtil::BallLandedInsideCourt(GetBallEllipse(trajectory), inboundsRect);
}

}  // namespace Gameplay
