#include "stage/rendering/Mesh.h"

#include <algorithm>
#include <cmath>

namespace Platform {

Bounds Bounds::Of(const std::vector<Vertex>& vertices) {
    if (vertices.empty()) return {};
    Vector3 min = vertices[0].position, max = min;
    for (const Vertex& vertex : vertices) {
        const Vector3 p = vertex.position;
        min = {std::min(min.x, p.x), std::min(min.y, p.y), std::min(min.z, p.z)};
        max = {std::max(max.x, p.x), std::max(max.y, p.y), std::max(max.z, p.z)};
    }
    return {(min + max) * 0.5f, (max - min) * 0.5f};
}

Bounds Bounds::Transformed(const Matrix4x4& matrix) const {
    const auto& [x, y, z, w] = matrix.columns;
    return {matrix.MultiplyPoint3x4(center),
            {std::abs(x.x) * extents.x + std::abs(y.x) * extents.y + std::abs(z.x) * extents.z,
             std::abs(x.y) * extents.x + std::abs(y.y) * extents.y + std::abs(z.y) * extents.z,
             std::abs(x.z) * extents.x + std::abs(y.z) * extents.y + std::abs(z.z) * extents.z}};
}

void Mesh::Changed(bool keepBounds) {
    if (!keepBounds) bounds = Bounds::Of(vertices);
    ++version;
}

void Mesh::RecalculateNormals() {
    for (Vertex& vertex : vertices) vertex.normal = {};
    for (size_t i = 0; i + 2 < indices.size(); i += 3) {
        Vertex& a = vertices[indices[i]];
        Vertex& b = vertices[indices[i + 1]];
        Vertex& c = vertices[indices[i + 2]];
        const Vector3 normal = Cross(b.position - a.position, c.position - a.position);
        for (Vertex* vertex : {&a, &b, &c}) vertex->normal += normal;
    }
    for (Vertex& vertex : vertices) vertex.normal = vertex.normal.Normalized();
}

void Mesh::Clear() {
    vertices.clear();
    indices.clear();
    parts.clear();
    skin.clear();
    bindPoses.clear();
}

}  // namespace Platform
