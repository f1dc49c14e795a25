#include "gameplay/simulation/geometry/MathUtil.h"

#include <utility>

#include "core/logging/Logger.h"
#include "ecs/contexts/Contexts.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"

namespace Gameplay::MathUtil {

std::optional<ReachCrossing> GetIntersectionMedianPoint(int playerCourtSide, Vector2 relativePos, Vector2 relativeVel,
                                                        float maxReach) {
    const auto crossing = LineCircleIntersection(DefineSecant(relativePos, relativeVel), maxReach);
    if (!crossing) {
        Logger::LogError("Should never get here");
        return std::nullopt;
    }
    ReachCrossing result{crossing->lowerIntersection,
                         (crossing->higherIntersection + crossing->lowerIntersection) * 0.5f,
                         crossing->higherIntersection};
    if (playerCourtSide < 0) std::swap(result.incomingIntersectionPoint, result.outgoingIntersectionPoint);
    return result;
}

Line DefineSecant(Vector2 pos, Vector2 vel) {
    if (Platform::Mathf::Approximately(vel.x, 0.0f)) return {1.0f, 0.0f, -pos.x};
    const Vector2 next = pos + vel;
    return {next.y - pos.y, pos.x - next.x, -(pos.x * next.y - pos.y * next.x)};
}

std::optional<CircleCrossing> LineCircleIntersection(const Line& line, float r) {
    const float A = line.A;
    const float B = line.B;
    const float C = line.C;
    const float a = B * B / (A * A) + 1.0f;
    const float b = 2.0f * B * C / (A * A);
    const float c = C * C / (A * A) - r * r;
    const float discriminant = b * b - 4.0f * a * c;
    // The condition is negated because `discriminant <= 0` would be false for NaN. The discriminant is NaN if the line
    // is parallel to the x axis.
    if (!(discriminant > 0.0f)) return std::nullopt;
    const float root = std::sqrt(discriminant);
    const auto at = [&](float y) { return Vector2{-(C / A + y * B / A), y}; };
    const Vector2 higher = at((root - b) / (2.0f * a));
    const Vector2 lower = at((-b - root) / (2.0f * a));
    return CircleCrossing{Distance(higher, lower), higher, lower};
}

Vector3 ClosestPointBetweenPointAndRay(Vector3 point, Vector3 origin, Vector3 direction) {
    const float length = direction.Magnitude();
    if (length > 0.000001f) direction = direction / length;
    return origin + direction * Dot(point - origin, direction);
}

Vector3 ProjectPointLine(Vector3 point, Vector3 lineStart, Vector3 lineEnd) {
    Vector3 direction = lineEnd - lineStart;
    const float length = direction.Magnitude();
    if (length > 0.000001f) direction = direction / length;
    return lineStart + direction * Platform::Mathf::Clamp(Dot(point - lineStart, direction), 0.0f, length);
}

float DistancePointLine(Vector3 point, Vector3 lineStart, Vector3 lineEnd) {
    return Distance(ProjectPointLine(point, lineStart, lineEnd), point);
}

std::optional<Vector3> LineLineIntersection(Vector3 linePoint1, Vector3 lineVec1, Vector3 linePoint2,
                                            Vector3 lineVec2) {
    const Vector3 between = linePoint2 - linePoint1;
    const Vector3 normal = Cross(lineVec1, lineVec2);
    const bool inOnePlane = std::abs(Dot(between, normal)) < 0.0001f;
    if (!inOnePlane || !(normal.SqrMagnitude() > 0.0001f)) return std::nullopt;
    return linePoint1 + lineVec1 * (Dot(Cross(between, lineVec2), normal) / normal.SqrMagnitude());
}

std::optional<PlaneCrossing> PlanePlaneIntersection(Vector3 plane1Normal, Vector3 plane1Position, Vector3 plane2Normal,
                                                    Vector3 plane2Position) {
    const Vector3 lineVec = Cross(plane1Normal, plane2Normal);
    const Vector3 inPlane2 = Cross(plane2Normal, lineVec);
    const float denominator = Dot(plane1Normal, inPlane2);
    if (!(std::abs(denominator) > 0.006f)) return std::nullopt;
    const float t = Dot(plane1Normal, plane1Position - plane2Position) / denominator;
    return PlaneCrossing{plane2Position + inPlane2 * t, lineVec};
}

float TimeToOpponentStrike(const GameEntity& ballEntity, const GameEntity& opponentEntity) {
    const NewTennisBallTrajectory& trajectory = ballEntity.eCSFlightState().Trajectory();
    const float time = ballEntity.eCSBall().ParametricTime;
    const Vector3 position = trajectory.PositionAtTime(time);
    const Vector3 velocity = trajectory.VelocityAtTime(time);
    const Vector3 opponent = opponentEntity.eCSPosition().Position;
    const Vector3 closest =
        ClosestPointBetweenPointAndRay({opponent.x, opponent.z, 0.0f}, {position.x, position.z, 0.0f},
                                       Vector3{velocity.x, velocity.z, 0.0f}.Normalized());
    return trajectory.TimeAtPosition({closest.x, 1.0f, closest.y}, 0.0f, 4.0f, 0.01f, 100);
}

}  // namespace Gameplay::MathUtil
