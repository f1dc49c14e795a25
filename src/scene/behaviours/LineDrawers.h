#pragma once

#include <span>

#include "platform/math/Quaternion.h"

// Lines for developers' eyes: each drawer writes the ends of its lines, two by two, into a buffer and returns
// how many it wrote. What does not fit is left out.
namespace Marrowvale {

class ArcDrawer {
public:
    Platform::Vector3 center;
    int points = 32;  // lines of a full circle
    float radius = 1.0f;
    // Degrees, from the rotation's x axis towards its y axis.
    float offsetAngle = 0.0f;
    float arcAngle = 360.0f;
    Platform::Quaternion rotation;

    size_t Draw(std::span<Platform::Vector3> buffer) const;
};

class MeshDrawer {
public:
    std::span<const Platform::Vector3> points;

    size_t Draw(std::span<Platform::Vector3> buffer) const;
};

}  // namespace Marrowvale
