#include "core/util/GeometryUtil.h"

#include <cmath>

using namespace Platform;

namespace Utils {

namespace {

constexpr float NoDirection = 9.9999994e-11f;

}  // namespace

float GetAngle180(Vector3 start, Vector3 end) { return std::atan2(end.z - start.z, end.x - start.x) * Mathf::Rad2Deg; }

float GetAngle1802D(Vector3 start, Vector3 end) {
    return std::atan2(end.y - start.y, end.x - start.x) * Mathf::Rad2Deg;
}

float GetAngle90(Vector3 start, Vector3 end) {
    const float angle = GetAngle180(start, end);
    return angle > 90.0f ? 180.0f - angle : angle < -90.0f ? -180.0f - angle : angle;
}

Quaternion LookAt2D(Vector3 direction) {
    return Quaternion::Euler({0, 0, std::atan2(direction.y, direction.x) * Mathf::Rad2Deg - 90.0f});
}

Quaternion LookAt3DtoZAxis(Vector3 direction, float offsetX) {
    if (direction.SqrMagnitude() < NoDirection) return {};
    return Quaternion::Euler({offsetX - 90.0f, 0, 0}) * Quaternion::LookRotation(direction);
}

Quaternion LookAt3DtoYAxis(Vector3 forward, float offsetX) {
    if (forward.SqrMagnitude() < NoDirection) return {};
    return Quaternion::Euler({offsetX, 0, 0}) * Quaternion::LookRotation(forward, Vector3::Back);
}

float GetRoll(Quaternion rotation) {
    const Vector3 forward = rotation * Vector3::Forward, right = rotation * Vector3::Right;
    const float side = (rotation * Vector3::Up).y >= 0.0f ? 1.0f : -1.0f;
    const Vector3 level = Cross(Vector3::Up, Vector3{forward.x * side, 0, forward.z * side}).Normalized();
    const float angle = Angle(level, right);
    return right.y >= 0.0f ? angle : -angle;
}

std::vector<Vector3> GetIntersectionPointsCircles(Vector3 first, float firstRadius, Vector3 second,
                                                  float secondRadius) {
    const double r1 = firstRadius, r2 = secondRadius;
    const double dx = double{second.x} - first.x, dz = double{second.z} - first.z, distance = std::hypot(dx, dz);
    if (distance > r1 + r2 || distance < std::abs(r1 - r2) || distance == 0.0) return {};
    const double half = std::acos((distance * distance + r1 * r1 - r2 * r2) / (2.0 * distance * r1));
    const double heading = std::atan2(dz, dx);
    const auto at = [&](double angle) {
        return Vector3{static_cast<float>(first.x + r1 * std::cos(angle)), 0,
                       static_cast<float>(first.z + r1 * std::sin(angle))};
    };
    if (distance == r1 + r2) return {at(heading)};
    return {at(heading + half), at(heading - half)};
}

}  // namespace Utils
