#include "platform/math/Vector3.h"

namespace Platform {

Vector3 MoveTowards(Vector3 current, Vector3 target, float maxDistance) {
    const Vector3 step = target - current;
    const float distance = step.Magnitude();
    return distance <= maxDistance || distance == 0.0f ? target : current + step / distance * maxDistance;
}

float Angle(Vector3 from, Vector3 to) {
    const float lengths = std::sqrt(from.SqrMagnitude() * to.SqrMagnitude());
    if (lengths < 1e-15f) return 0.0f;
    return std::acos(Mathf::Clamp(Dot(from, to) / lengths, -1.0f, 1.0f)) * Mathf::Rad2Deg;
}

float SignedAngle(Vector3 from, Vector3 to, Vector3 axis) {
    return Angle(from, to) * Mathf::Sign(Dot(axis, Cross(from, to)));
}

}  // namespace Platform
