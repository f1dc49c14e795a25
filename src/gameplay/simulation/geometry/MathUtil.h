#pragma once

#include <optional>

#include "platform/math/Vector3.h"

class GameEntity;

namespace Gameplay::MathUtil {

using Platform::Vector2;
using Platform::Vector3;

// Where the ball's way over the ground enters and leaves the circle that a player reaches, seen from its
// centre.
struct ReachCrossing {
    Vector2 incomingIntersectionPoint;
    Vector2 medianPoint;
    Vector2 outgoingIntersectionPoint;
};
// A side of 0 or more means that the ball flies towards positive z.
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
    Vector2 higherIntersection;  // by its y
    Vector2 lowerIntersection;
};
// With a circle around the origin, which a line that only touches it does not cross.
std::optional<CircleCrossing> LineCircleIntersection(const Line& line, float r);

// On the endless line through the origin.
Vector3 ClosestPointBetweenPointAndRay(Vector3 point, Vector3 origin, Vector3 direction);
// On the segment.
Vector3 ProjectPointLine(Vector3 point, Vector3 lineStart, Vector3 lineEnd);
float DistancePointLine(Vector3 point, Vector3 lineStart, Vector3 lineEnd);

std::optional<Vector3> LineLineIntersection(Vector3 linePoint1, Vector3 lineVec1, Vector3 linePoint2, Vector3 lineVec2);

struct PlaneCrossing {
    Vector3 linePoint;
    Vector3 lineVec;
};
std::optional<PlaneCrossing> PlanePlaneIntersection(Vector3 plane1Normal, Vector3 plane1Position, Vector3 plane2Normal,
                                                    Vector3 plane2Position);

// When on its flight the ball comes nearest to where the opponent stands.
float TimeToOpponentStrike(const GameEntity& ballEntity, const GameEntity& opponentEntity);

// From max at 0 to min at 1.
constexpr float TransformFloatToRange(float value, float min, float max) { return value * min + (1.0f - value) * max; }

}  // namespace Gameplay::MathUtil
