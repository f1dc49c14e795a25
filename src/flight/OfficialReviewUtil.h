#pragma once

#include "platform/math/Rect.h"
#include "platform/math/Vector2.h"

// Decides whether a ball landed in or out. Judges the mark that the ball leaves on the ground at its first bounce: an
// ellipse that is longer in the direction of the flight. Points are on the ground: x runs along the net, which is at y
// = 0, and y runs along the court.
namespace Gameplay::OfficialReviewUtil {

struct BallEllipse {
    Platform::Vector2 Alignment;  // direction of the flight over the ground; its length doesn't matter
    Platform::Vector2 Position;   // centre of the mark
    float P = 0.0f;               // half the width of the mark, across the direction of the flight
    float Q = 0.0f;               // half the length of the mark, along the direction of the flight
};

// Returns true if the mark touches the rectangle, which means that the ball is in.
bool BallLandedInsideCourt(const BallEllipse& ballEllipse, const Platform::Rect& inbounds);
// Returns true if the umpire's call is worth a review: the centre of the mark is out, but its edge is less than epsilon
// from the line. It doesn't matter whether the mark touches the line.
bool CloseToLine(const BallEllipse& ballEllipse, const Platform::Rect& inbounds, float epsilon);
// Returns the distance between the mark's edge and the nearest line, or infinity if the mark's centre is inside the
// rectangle.
float BallDistanceToInbounds(const BallEllipse& ballEllipse, const Platform::Rect& inbounds);

bool BallInsideInbounds(Platform::Vector2 ballPosition, const Platform::Rect& inbounds);
// Returns true if the ball and the centre of the rectangle are on different sides of the net.
bool BallCenterOnOppositeHalfCourt(Platform::Vector2 ballPosition, const Platform::Rect& inbounds);

}  // namespace Gameplay::OfficialReviewUtil
