#pragma once

#include <random>

#include "stage/physics/Collider.h"

// Places for what is scattered over a scene, drawn from the engine's own generator.
namespace Utils {

// On the ground below or above the collider's box. The collider is switched on for it, and stays so.
Platform::Vector3 RandomPointInBox(std::mt19937& random, Platform::Collider& collider);
// Seen from the middle of the collider's box; zero without a collider.
Platform::Vector3 RandomPointInBoxFromCenter(std::mt19937& random, Platform::Collider* collider);

// The same in the plane of the screen.
Platform::Vector2 RandomPointInBox2D(std::mt19937& random, Platform::Collider& collider);
Platform::Vector2 RandomPointInBox2DFromCenter(std::mt19937& random, Platform::Collider* collider);

// Evenly over a disc on the ground.
Platform::Vector3 RandomPositionInCircle(std::mt19937& random, float radius);
// Whole metres on the ground, at most this many from the origin along each axis.
Platform::Vector3 RandomPositionInBox(std::mt19937& random, int offset);

// Between the centre and a point of the circle around it: on the ground, or in the plane of the screen. They
// gather towards the centre and the axes.
Platform::Vector3 RandomCircle(std::mt19937& random, Platform::Vector3 center, float radius);
Platform::Vector3 RandomCircle2D(std::mt19937& random, Platform::Vector3 center, float radius);
// On the circle itself.
Platform::Vector3 RandomCircleOutline2D(std::mt19937& random, Platform::Vector3 center, float radius);

}  // namespace Utils
