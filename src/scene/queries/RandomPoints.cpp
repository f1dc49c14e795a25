/*
 * Picks random points in boxes and circles, either on the ground (x-z) or in the x-y plane. The
 * box functions use the collider's world bounds, so a point can lie outside a collider that
 * doesn't fill its bounds. Most functions draw x in a statement of its own before the next
 * coordinate; keep this order, because the same generator state would otherwise give different
 * points.
 */
#include "scene/queries/RandomPoints.h"

#include "core/util/RandomChoice.h"
#include "platform/random/UniformRandom.h"

using Platform::Vector2;
using Platform::Vector3;

namespace Utils {

namespace {

// Returns a random number whose distance from `middle` is at most `reach`.
float Around(std::mt19937& random, float middle, float reach) {
    return RandomRange(random, middle - reach, middle + reach);
}

// The angle starts at the second axis: 0 degrees gives (0, radius), and 90 degrees gives (radius,
// 0).
Vector2 OnCircle(std::mt19937& random, float radius) {
    const float angle = RandomRange(random, 0.0f, 1.0f) * 360.0f * Platform::Mathf::Deg2Rad;
    return {std::sin(angle) * radius, std::cos(angle) * radius};
}

}  // namespace

// The collider stays enabled afterwards. With a center x of 5 and an extent of 2, x is between 3
// and 7; the height is 0 wherever the box is.
Vector3 RandomPointInBox(std::mt19937& random, Platform::Collider& collider) {
    collider.SetEnabled(true);
    const auto [center, extents] = collider.WorldBounds();
    const float x = Around(random, center.x, extents.x);
    return {x, 0.0f, Around(random, center.z, extents.z)};
}

// Returns an offset from the box's middle, not a world position, so the caller has to add the
// center.
Vector3 RandomPointInBoxFromCenter(std::mt19937& random, Platform::Collider* collider) {
    if (!collider) return {};
    collider->SetEnabled(true);
    const Vector3 extents = collider->WorldBounds().extents;
    const float x = Around(random, 0.0f, extents.x);
    const float y = Around(random, 0.0f, extents.y);
    return {x, y, Around(random, 0.0f, extents.z)};
}

Vector2 RandomPointInBox2D(std::mt19937& random, Platform::Collider& collider) {
    collider.SetEnabled(true);
    const auto [center, extents] = collider.WorldBounds();
    const float x = Around(random, center.x, extents.x);
    return {x, Around(random, center.y, extents.y)};
}

Vector2 RandomPointInBox2DFromCenter(std::mt19937& random, Platform::Collider* collider) {
    if (!collider) return {};
    collider->SetEnabled(true);
    const Vector3 extents = collider->WorldBounds().extents;
    const float x = Around(random, 0.0f, extents.x);
    return {x, Around(random, 0.0f, extents.y)};
}

Vector3 RandomPositionInCircle(std::mt19937& random, float radius) {
    const Vector2 point = Platform::UniformRandom(random).InsideUnitCircle() * radius;
    return {point.x, 0.0f, point.y};
}

// Draws whole numbers, so the points lie on a grid with a spacing of 1.
Vector3 RandomPositionInBox(std::mt19937& random, int offset) {
    const int x = RandomRange(random, -offset, offset + 1);
    return {static_cast<float>(x), 0.0f, static_cast<float>(RandomRange(random, -offset, offset + 1))};
}

// Picks a point on the rim, then draws each coordinate separately between 0 and the rim's. For a
// rim point of (3, 4) with radius 5, x is up to 3 and z up to 4, so the result can't leave the
// circle. Points gather near the center instead of spreading evenly, unlike in
// RandomPositionInCircle.
Vector3 RandomCircle(std::mt19937& random, Vector3 center, float radius) {
    const Vector2 edge = OnCircle(random, radius);
    const float x = RandomRange(random, 0.0f, edge.x);
    return center + Vector3{x, 0.0f, RandomRange(random, 0.0f, edge.y)};
}

Vector3 RandomCircle2D(std::mt19937& random, Vector3 center, float radius) {
    const Vector2 edge = OnCircle(random, radius);
    const float x = RandomRange(random, 0.0f, edge.x);
    return center + Vector3{x, RandomRange(random, 0.0f, edge.y), 0.0f};
}

// Uses the rim point itself, so the distance from the center is the radius, apart from rounding.
Vector3 RandomCircleOutline2D(std::mt19937& random, Vector3 center, float radius) {
    const Vector2 edge = OnCircle(random, radius);
    return center + Vector3{edge.x, edge.y, 0.0f};
}

}  // namespace Utils
