#include "gameplay/simulation/netprojection/Toroid2DMeshUtil.h"

#include <cmath>

#include "platform/math/Mathf.h"

namespace Gameplay::Toroid2DMeshUtil {

RingMesh GetToroid2DMesh(int32_t segments, float innerRadius, float outerRadius) {
    RingMesh mesh;
    const auto count = static_cast<uint32_t>(std::max(segments, 0)) * 2;
    for (uint32_t inner = 0; inner < count; inner += 2) {
        const float angle = 2.0f * Platform::Mathf::Pi / static_cast<float>(segments) * static_cast<float>(inner / 2);
        const Vector3 outwards{std::cos(angle), 0.0f, std::sin(angle)};
        for (const auto& [radius, u] : {std::pair(innerRadius, 0.0f), std::pair(outerRadius, 1.0f)}) {
            mesh.vertices.push_back(outwards * radius);
            mesh.uvs.push_back({u, 0.5f});
            mesh.tangents.push_back({outwards.x, 0.0f, outwards.z, 0.0f});
        }
        // Use the remainder, so that the last segment is connected to the first one.
        const uint32_t nextInner = (inner + 2) % count, nextOuter = (inner + 3) % count;
        mesh.indices.insert(mesh.indices.end(), {inner, nextOuter, inner + 1, inner, nextInner, nextOuter});
    }
    return mesh;
}

}  // namespace Gameplay::Toroid2DMeshUtil
