#include "stage/rendering/Ribbon.h"

#include <algorithm>

namespace Platform {

void BuildRibbon(Mesh& mesh, std::span<const RibbonPoint> points, Vector3 eye) {
    mesh.Clear();
    Vector3 side;
    for (size_t i = 0; i < points.size() && points.size() > 1; ++i) {
        const RibbonPoint& point = points[i];
        const Vector3 along = points[std::min(i + 1, points.size() - 1)].position - points[i > 0 ? i - 1 : 0].position;
        const Vector3 toEye = eye - point.position;
        // If the direction across the band can't be calculated, for example between two equal points, keep the previous
        // one.
        if (const Vector3 across = Cross(along, toEye).Normalized(); across != Vector3{}) side = across;
        const Vector3 half = side * (point.width * 0.5f), normal = toEye.Normalized();
        mesh.vertices.push_back({point.position - half, normal, {point.along, 0.0f}, point.color});
        mesh.vertices.push_back({point.position + half, normal, {point.along, 1.0f}, point.color});
        if (i == 0) continue;
        const auto first = static_cast<uint32_t>(2 * i - 2);
        mesh.indices.insert(mesh.indices.end(), {first, first + 1, first + 3, first, first + 3, first + 2});
    }
    mesh.Changed();
}

}  // namespace Platform
