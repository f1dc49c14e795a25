#pragma once

#include <optional>

#include "platform/math/Vector3.h"

class GameEntity;

namespace Gameplay::MathUtil {

using Platform::Vector2;
using Platform::Vector3;

// The points on the ground where the ball's path enters and leaves the circle that limits the player's reach, and the
// point halfway between them. All are relative to the circle's centre.
struct ReachCrossing {
    Vector2 incomingIntersectionPoint;
    Vector2 medianPoint;
    Vector2 outgoingIntersectionPoint;
};
// Returns where the ball's path crosses the circle that limits the player's reach. Pass 0 or more as playerCourtSide if
// the ball flies towards positive z, and -1 if it flies towards negative z.
std::optional<ReachCrossing> GetIntersectionMedianPoint(int playerCourtSide, Vector2 relativePos, Vector2 relativeVel,
                                                        float maxReach);

// The line of all points with A x + B y + C = 0.
struct Line {
    float A;
    float B;
    float C;
};
Line DefineSecant(Vector2 pos, Vector2 vel);

struct CircleCrossing {
    float length;
    Vector2 higherIntersection;  // the intersection with the greater y
    Vector2 lowerIntersection;
};
// Returns where a line crosses a circle around the origin. Returns nothing if the line only touches the circle, or if
// the line is parallel to the x axis.
std::optional<CircleCrossing> LineCircleIntersection(const Line& line, float r);

// Returns the point closest to `point` on the infinite line through `origin` in the given direction.
Vector3 ClosestPointBetweenPointAndRay(Vector3 point, Vector3 origin, Vector3 direction);
// Returns the point closest to `point` on the segment from lineStart to lineEnd.
Vector3 ProjectPointLine(Vector3 point, Vector3 lineStart, Vector3 lineEnd);
float DistancePointLine(Vector3 point, Vector3 lineStart, Vector3 lineEnd);

std::optional<Vector3> LineLineIntersection(Vector3 linePoint1, Vector3 lineVec1, Vector3 linePoint2, Vector3 lineVec2);

struct PlaneCrossing {
    Vector3 linePoint;
    Vector3 lineVec;
};
std::optional<PlaneCrossing> PlanePlaneIntersection(Vector3 plane1Normal, Vector3 plane1Position, Vector3 plane2Normal,
                                                    Vector3 plane2Position);

// Returns the flight time from the ball's launch until it's closest to the opponent's current position, where the
// opponent will probably strike it.
float TimeToOpponentStrike(const GameEntity& ballEntity, const GameEntity& opponentEntity);

// Maps the range from 0 to 1 linearly to the range from max to min. Note the order: 0 gives max, and 1 gives min.
constexpr float TransformFloatToRange(float value, float min, float max) { return value * min + (1.0f - value) * max; }

}  // namespace Gameplay::MathUtil
