#pragma once

#include <cstdint>
#include <vector>

#include "platform/math/Vector3.h"

namespace Gameplay {

using Platform::Vector2;
using Platform::Vector3;

// The corners of an area on the ground. Points are (x, z) in world space.
using Ring = std::vector<Vector2>;

struct Polygon {
    Ring outline;
    std::vector<Ring> holes;
};

// Splits the polygon into triangles. Returns three corners for each triangle, in counter-clockwise order.
std::vector<Vector2> Triangulate(const Polygon& polygon);

// A mesh that lies flat on the ground.
struct FlatMesh {
    std::vector<Vector3> vertices;
    std::vector<Vector2> uvs;
    std::vector<uint32_t> indices;
};

}  // namespace Gameplay
