#pragma once

#include "gameplay/simulation/netprojection/Polygon.h"
#include "platform/math/Vector4.h"

namespace Gameplay::Toroid2DMeshUtil {

struct RingMesh : FlatMesh {
    std::vector<Platform::Vector4> tangents;  // outwards
};

// A flat ring around the origin. The texture runs from its inner edge to its outer one.
RingMesh GetToroid2DMesh(int32_t segments, float innerRadius, float outerRadius);

}  // namespace Gameplay::Toroid2DMeshUtil
