#include "stage/ui/drawing/UiMesh.h"

#include <algorithm>
#include <utility>

namespace Platform {

void UiMesh::AddQuad(const Rect& place, const Rect& part, Color32 lower, Color32 upper, Vector3 normal) {
    const auto first = static_cast<uint32_t>(vertices.size());
    vertices.push_back({{place.XMin(), place.YMin(), 0}, normal, part.Min(), lower});
    vertices.push_back({{place.XMin(), place.YMax(), 0}, normal, {part.XMin(), part.YMax()}, upper});
    vertices.push_back({{place.XMax(), place.YMax(), 0}, normal, part.Max(), upper});
    vertices.push_back({{place.XMax(), place.YMin(), 0}, normal, {part.XMax(), part.YMin()}, lower});
    AddQuadIndices(first, first + 1, first + 2, first + 3);
}

void UiMesh::AddQuadIndices(uint32_t a, uint32_t b, uint32_t c, uint32_t d) {
    indices.insert(indices.end(), {a, b, c, a, c, d});
}

void UiMesh::Append(const UiMesh& other) {
    const auto first = static_cast<uint32_t>(vertices.size());
    vertices.insert(vertices.end(), other.vertices.begin(), other.vertices.end());
    for (const uint32_t index : other.indices) indices.push_back(first + index);
}

namespace {

Vertex Between(const Vertex& a, const Vertex& b, float t) {
    return {a.position + (b.position - a.position) * t, a.normal + (b.normal - a.normal) * t,
            LerpUnclamped(a.uv, b.uv, t), Color32(Lerp(a.color, b.color, t))};
}

}  // namespace

void UiMesh::Cut(Vector2 direction, float limit) {
    const std::vector<uint32_t> before = std::exchange(indices, {});
    const auto beyond = [&](uint32_t index) {
        const Vector3 position = vertices[index].position;
        return position.x * direction.x + position.y * direction.y - limit;
    };
    for (size_t i = 0; i + 2 < before.size(); i += 3) {
        uint32_t corners[4];
        uint32_t count = 0;
        for (size_t k = 0; k < 3; ++k) {
            const uint32_t from = before[i + k], to = before[i + (k + 1) % 3];
            const float a = beyond(from), b = beyond(to);
            if (a <= 0.0f) corners[count++] = from;
            if ((a <= 0.0f) != (b <= 0.0f)) {
                corners[count++] = static_cast<uint32_t>(vertices.size());
                vertices.push_back(Between(vertices[from], vertices[to], a / (a - b)));
            }
        }
        for (uint32_t k = 2; k < count; ++k) indices.insert(indices.end(), {corners[0], corners[k - 1], corners[k]});
    }
}

Rect UiMesh::Bounds() const {
    if (vertices.empty()) return {};
    Vector2 min{vertices[0].position.x, vertices[0].position.y}, max = min;
    for (const Vertex& vertex : vertices) {
        min = {std::min(min.x, vertex.position.x), std::min(min.y, vertex.position.y)};
        max = {std::max(max.x, vertex.position.x), std::max(max.y, vertex.position.y)};
    }
    return Rect::MinMax(min, max);
}

}  // namespace Platform
