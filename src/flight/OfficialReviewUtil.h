#pragma once

#include "platform/math/Rect.h"
#include "platform/math/Vector2.h"

// Line calls, made from the mark that the ball leaves on the court: an ellipse around its first bounce,
// longer along its way. Points are those of the court plane: x along the net, which lies on y = 0, and y
// along the court.
namespace Gameplay::OfficialReviewUtil {

struct BallEllipse {
    Platform::Vector2 Alignment;  // the way of the ball over the ground; only its direction counts
    Platform::Vector2 Position;   // the centre
    float P = 0.0f;               // semi-axis across the way of the ball
    float Q = 0.0f;               // semi-axis along it
};

// The mark touches the rectangle: the ball is in.
bool BallLandedInsideCourt(const BallEllipse& ballEllipse, const Platform::Rect& inbounds);
// The mark's edge lies within the tolerance of the line, on either side, while its centre is out: a call that
// is worth a review.
bool CloseToLine(const BallEllipse& ballEllipse, const Platform::Rect& inbounds, float epsilon);
// The gap between the edge of an out mark and the nearest line; infinite for a centre that is in.
float BallDistanceToInbounds(const BallEllipse& ballEllipse, const Platform::Rect& inbounds);

bool BallInsideInbounds(Platform::Vector2 ballPosition, const Platform::Rect& inbounds);
// The rectangle's centre and the point lie on different sides of the net.
bool BallCenterOnOppositeHalfCourt(Platform::Vector2 ballPosition, const Platform::Rect& inbounds);

}  // namespace Gameplay::OfficialReviewUtil
