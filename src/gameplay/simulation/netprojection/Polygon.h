#pragma once

#include <cstdint>
#include <vector>

#include "platform/math/Vector3.h"

namespace Gameplay {

using Platform::Vector2;
using Platform::Vector3;

// The corners of an area of the ground, as (x, z) of the world.
using Ring = std::vector<Vector2>;

struct Polygon {
    Ring outline;
    std::vector<Ring> holes;
};

// Corner by corner, each triangle counter-clockwise.
std::vector<Vector2> Triangulate(const Polygon& polygon);

// Drawn as it lies on the ground.
struct FlatMesh {
    std::vector<Vector3> vertices;
    std::vector<Vector2> uvs;
    std::vector<uint32_t> indices;
};

}  // namespace Gameplay
