#pragma once

#include <random>

#include "stage/physics/Collider.h"

// Functions that return random positions, for example to scatter objects over a scene. Pass the engine's random
// generator.
namespace Utils {

// Returns a random point of the collider's box, moved to the ground. Enables the collider, because a disabled one has
// no box.
Platform::Vector3 RandomPointInBox(std::mt19937& random, Platform::Collider& collider);
// Returns a random point of the collider's box, relative to the middle of the box. Enables the collider, because a
// disabled one has no box. Returns zero if the collider is null.
Platform::Vector3 RandomPointInBoxFromCenter(std::mt19937& random, Platform::Collider* collider);

// The next two functions return a random point of the collider's box in the x-y plane. They enable the collider,
// because a disabled one has no box. The second function returns the point relative to the middle of the box, or zero
// if the collider is null.
Platform::Vector2 RandomPointInBox2D(std::mt19937& random, Platform::Collider& collider);
Platform::Vector2 RandomPointInBox2DFromCenter(std::mt19937& random, Platform::Collider* collider);

// Returns a random point on the ground in a circle around the origin. All points are equally likely.
Platform::Vector3 RandomPositionInCircle(std::mt19937& random, float radius);
// Returns a random point on the ground whose coordinates are whole numbers from -offset to offset.
Platform::Vector3 RandomPositionInBox(std::mt19937& random, int offset);

// The next two functions return a random point inside the circle, on the ground or in the x-y plane. Points near the
// centre and near the axes are more likely.
Platform::Vector3 RandomCircle(std::mt19937& random, Platform::Vector3 center, float radius);
Platform::Vector3 RandomCircle2D(std::mt19937& random, Platform::Vector3 center, float radius);
// Returns a random point exactly on the circle.
Platform::Vector3 RandomCircleOutline2D(std::mt19937& random, Platform::Vector3 center, float radius);

}  // namespace Utils
