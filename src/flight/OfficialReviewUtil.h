#pragma once

#include "platform/math/Rect.h"
#include "platform/math/Vector2.h"

// Line calls. They judge the mark that the ball leaves on the court at its first bounce: an ellipse that is longer in
// the direction of the flight. Points are on the court plane: x runs along the net, which is at y = 0, and y along the
// court.
namespace Gameplay::OfficialReviewUtil {

struct BallEllipse {
    Platform::Vector2 Alignment;  // direction of the ball over the ground, of any length
    Platform::Vector2 Position;   // centre of the mark
    float P = 0.0f;               // semi-axis across the direction of the ball
    float Q = 0.0f;               // semi-axis along the direction of the ball
};

// Returns true if the mark touches the rectangle, which means that the ball is in.
bool BallLandedInsideCourt(const BallEllipse& ballEllipse, const Platform::Rect& inbounds);
// Returns true if the centre of the mark is out, but its edge is less than epsilon from the line, on either side. Such
// a call is worth a review.
bool CloseToLine(const BallEllipse& ballEllipse, const Platform::Rect& inbounds, float epsilon);
// Returns the distance between the edge of the mark and the nearest line, or infinity if the centre of the mark is in.
float BallDistanceToInbounds(const BallEllipse& ballEllipse, const Platform::Rect& inbounds);

bool BallInsideInbounds(Platform::Vector2 ballPosition, const Platform::Rect& inbounds);
// Returns true if the ball and the centre of the rectangle are on different sides of the net.
bool BallCenterOnOppositeHalfCourt(Platform::Vector2 ballPosition, const Platform::Rect& inbounds);

}  // namespace Gameplay::OfficialReviewUtil
