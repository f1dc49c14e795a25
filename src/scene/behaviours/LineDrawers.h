#pragma once

#include <span>

#include "platform/math/Quaternion.h"

// Classes that calculate lines for debug drawings. Draw() writes the two end points of each line into a buffer, and
// returns the number of points. Lines that don't fit into the buffer are left out.
namespace Marrowvale {

class ArcDrawer {
public:
    Platform::Vector3 center;
    int points = 32;  // the number of lines in a full circle
    float radius = 1.0f;
    // The start and the size of the arc in degrees. Angles are measured from the rotation's x axis towards its y axis.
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
