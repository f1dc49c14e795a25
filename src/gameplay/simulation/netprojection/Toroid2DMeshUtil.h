#pragma once

#include "gameplay/simulation/netprojection/Polygon.h"
#include "platform/math/Vector4.h"

namespace Gameplay::Toroid2DMeshUtil {

struct RingMesh : FlatMesh {
    std::vector<Platform::Vector4> tangents;  // point away from the centre
};

// Creates a flat ring around the origin. The texture runs from the inner edge of the ring to the outer edge.
RingMesh GetToroid2DMesh(int32_t segments, float innerRadius, float outerRadius);

}  // namespace Gameplay::Toroid2DMeshUtil
