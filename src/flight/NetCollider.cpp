/*
 * Moves a sphere along a straight line and finds where it first touches the flat net. This is
 * solved for the sphere's centre against a net grown by the radius: the faces become planes moved
 * outwards, the edges of the outline become cylinders, and its corners become spheres. SphereCast
 * tries them all and keeps the nearest hit. A direction that isn't zero must have length 1,
 * because EnterSphere relies on it.
 */
#include "flight/NetCollider.h"

#include <cmath>

namespace Gameplay {

using namespace Platform;

namespace {

bool Inside(Vector2 point) {
    return std::abs(point.x) <= NetCollider::PostX && point.y >= 0.0f && point.y <= NetCollider::HeightAt(point.x);
}

Vector3 ClosestOnSegment(Vector3 point, Vector3 a, Vector3 b) {
    const Vector3 along = b - a;
    // The two ends must differ, or this divides by zero.
    return a + along * Mathf::Clamp01(Dot(point - a, along) / along.SqrMagnitude());
}

// Returns the distance at which a ray enters a sphere. Returns nothing if the ray misses the sphere or starts inside
// it.
std::optional<float> EnterSphere(Vector3 origin, Vector3 direction, Vector3 center, float radius) {
    const Vector3 m = origin - center;
    const float b = Dot(m, direction);
    const float c = m.SqrMagnitude() - radius * radius;
    const float discriminant = b * b - c;
    // With b >= 0 the centre isn't getting closer, and with c < 0 it starts inside.
    if (b >= 0.0f || c < 0.0f || discriminant < 0.0f) return std::nullopt;
    return -b - std::sqrt(discriminant);
}

// Returns the distance at which a ray enters the cylinder around a line segment. Returns nothing if the ray misses the
// cylinder or starts inside it. The ends of the cylinder are open.
std::optional<float> EnterCylinder(Vector3 origin, Vector3 direction, Vector3 a, Vector3 b, float radius) {
    const Vector3 axis = (b - a).Normalized();
    const Vector3 m = origin - a;
    // Without the parts along the axis, the cylinder becomes a circle in a plane.
    const Vector3 mFlat = m - axis * Dot(m, axis);
    const Vector3 dFlat = direction - axis * Dot(direction, axis);
    const float aa = dFlat.SqrMagnitude();
    const float bb = Dot(mFlat, dFlat);
    const float cc = mFlat.SqrMagnitude() - radius * radius;
    const float discriminant = bb * bb - aa * cc;
    // A ray parallel to the axis has aa near 0, which can't be used as a divisor below.
    if (aa < 1e-12f || bb >= 0.0f || cc < 0.0f || discriminant < 0.0f) return std::nullopt;
    const float distance = (-bb - std::sqrt(discriminant)) / aa;
    const float along = Dot(origin + direction * distance - a, axis);
    return along >= 0.0f && along <= (b - a).Magnitude() ? std::optional(distance) : std::nullopt;
}

}  // namespace

float NetCollider::HeightAt(float x) { return CenterHeight + (PostHeight - CenterHeight) * std::abs(x) / PostX; }

std::optional<NetContact> NetCollider::SphereCast(Vector3 origin, float radius, Vector3 direction, float maxDistance) {
    if (direction == Vector3::Zero) return std::nullopt;

    std::optional<NetContact> first;
    const auto consider = [&](std::optional<float> distance, auto touched) {
        // On equal distances the earlier contact stays.
        if (!distance || *distance > maxDistance || (first && *distance >= first->distance)) return;
        const Vector3 center = origin + direction * *distance;
        const Vector3 point = touched(center);
        first = NetContact{point, (center - point).Normalized(), *distance};
    };

    const bool besideFace = std::abs(origin.z) >= radius;
    // The centre is nearer to the plane than the radius here, so a centre in front of the net's
    // shape means an overlap.
    if (!besideFace && Inside({origin.x, origin.y})) return std::nullopt;
    if (besideFace && origin.z * direction.z < 0.0f) {
        // With z = 2, radius 0.03 and direction.z = -0.5, the sphere touches the face after 1.97 /
        // 0.5 = 3.94.
        const float distance = (std::abs(origin.z) - radius) / std::abs(direction.z);
        const Vector3 center = origin + direction * distance;
        if (Inside({center.x, center.y})) consider(distance, [](Vector3 c) { return Vector3{c.x, c.y, 0.0f}; });
    }
    for (size_t i = 0; i < Outline.size(); ++i) {
        const Vector2 from = Outline[i];
        // The modulo closes the outline along the ground, from the last corner back to the first.
        const Vector2 to = Outline[(i + 1) % Outline.size()];
        const Vector3 a{from.x, from.y, 0.0f};
        const Vector3 b{to.x, to.y, 0.0f};
        // An overlap at the start cancels hits already found on other edges.
        if (Distance(origin, ClosestOnSegment(origin, a, b)) < radius) return std::nullopt;
        const auto onEdge = [&](Vector3 center) { return ClosestOnSegment(center, a, b); };
        consider(EnterCylinder(origin, direction, a, b, radius), onEdge);
        // The corner b is tested as the start of the next edge.
        consider(EnterSphere(origin, direction, a, radius), onEdge);
    }
    return first;
}

}  // namespace Gameplay
