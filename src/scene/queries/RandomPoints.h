#pragma once

#include <random>

#include "stage/physics/Collider.h"

// Random positions for objects that are scattered over a scene. Pass the engine's random generator.
namespace Utils {

// Returns a point on the ground below or above the collider's box. Enables the collider, and leaves it enabled.
Platform::Vector3 RandomPointInBox(std::mt19937& random, Platform::Collider& collider);
// Returns a point in the collider's box, relative to the middle of the box. Returns zero if there is no collider.
Platform::Vector3 RandomPointInBoxFromCenter(std::mt19937& random, Platform::Collider* collider);

// These two functions return a point of the collider's box in the x-y plane. The second one returns it relative to the
// middle of the box.
Platform::Vector2 RandomPointInBox2D(std::mt19937& random, Platform::Collider& collider);
Platform::Vector2 RandomPointInBox2DFromCenter(std::mt19937& random, Platform::Collider* collider);

// Returns a point on the ground, uniformly distributed over a disc.
Platform::Vector3 RandomPositionInCircle(std::mt19937& random, float radius);
// Returns a point on the ground with whole coordinates from -offset to offset.
Platform::Vector3 RandomPositionInBox(std::mt19937& random, int offset);

// These two functions return a point between the centre and the circle, on the ground or in the x-y plane. The points
// are denser near the centre and the axes.
Platform::Vector3 RandomCircle(std::mt19937& random, Platform::Vector3 center, float radius);
Platform::Vector3 RandomCircle2D(std::mt19937& random, Platform::Vector3 center, float radius);
// Returns a point exactly on the circle.
Platform::Vector3 RandomCircleOutline2D(std::mt19937& random, Platform::Vector3 center, float radius);

}  // namespace Utils
