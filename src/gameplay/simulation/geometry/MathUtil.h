#pragma once

#include <optional>

#include "platform/math/Vector3.h"

class GameEntity;

namespace Gameplay::MathUtil {

using Platform::Vector2;
using Platform::Vector3;

// The points where the ball's path over the ground enters and leaves the circle that a player can reach, and the point
// halfway between them. All are relative to the circle's centre.
struct ReachCrossing {
    Vector2 incomingIntersectionPoint;
    Vector2 medianPoint;
    Vector2 outgoingIntersectionPoint;
};
// Pass 0 or more as playerCourtSide if the ball flies towards positive z, and -1 if it flies towards negative z.
std::optional<ReachCrossing> GetIntersectionMedianPoint(int playerCourtSide, Vector2 relativePos, Vector2 relativeVel,
                                                        float maxReach);

// The line A x + B y + C = 0.
struct Line {
    float A;
    float B;
    float C;
};
Line DefineSecant(Vector2 pos, Vector2 vel);

struct CircleCrossing {
    float length;
    Vector2 higherIntersection;  // the one with the greater y
    Vector2 lowerIntersection;
};
// Intersects a line with a circle around the origin. Returns nothing if the line only touches the circle, or if it's
// parallel to the x axis.
std::optional<CircleCrossing> LineCircleIntersection(const Line& line, float r);

// Returns the closest point on the infinite line through the origin, in the given direction.
Vector3 ClosestPointBetweenPointAndRay(Vector3 point, Vector3 origin, Vector3 direction);
// Returns the closest point on the segment from lineStart to lineEnd.
Vector3 ProjectPointLine(Vector3 point, Vector3 lineStart, Vector3 lineEnd);
float DistancePointLine(Vector3 point, Vector3 lineStart, Vector3 lineEnd);

std::optional<Vector3> LineLineIntersection(Vector3 linePoint1, Vector3 lineVec1, Vector3 linePoint2, Vector3 lineVec2);

struct PlaneCrossing {
    Vector3 linePoint;
    Vector3 lineVec;
};
std::optional<PlaneCrossing> PlanePlaneIntersection(Vector3 plane1Normal, Vector3 plane1Position, Vector3 plane2Normal,
                                                    Vector3 plane2Position);

// Returns the time on the ball's flight at which the ball is closest to the opponent.
float TimeToOpponentStrike(const GameEntity& ballEntity, const GameEntity& opponentEntity);

// Maps 0 to max, 1 to min, and values between them linearly.
constexpr float TransformFloatToRange(float value, float min, float max) { return value * min + (1.0f - value) * max; }

}  // namespace Gameplay::MathUtil
