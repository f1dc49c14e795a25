#pragma once

#include <vector>

#include "platform/math/Rect.h"
#include "stage/rendering/Mesh.h"

namespace Platform {

// What a graphic draws, seen from its pivot: triangles of the vertices that all meshes have. The normal tells the
// shader what the vertex belongs to:
//
//   a picture    x, y: 0 inside a shape, length 1 on its round edge; z: how soft that edge is, 0 for sharp
//   a glyph      x: the distance at which it ends, 0.5 for the glyph itself; y: softness; z: -1
//
// Vertices without a picture carry the texture coordinate NoPicture, or Rim where only a band along the edge is filled.
struct UiMesh {
    static constexpr Vector2 NoPicture{-2.0f, -2.0f};
    // The band begins at a share of the way from the inside, 0, to the edge, 1.
    static constexpr Vector2 Rim(float begin) { return {-3.0f - begin, -3.0f - begin}; }

    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices;

    void Clear() {
        vertices.clear();
        indices.clear();
    }
    // Two triangles; with Rect::MinMax(NoPicture, NoPicture) as the picture's part: plain colour.
    void AddQuad(const Rect& place, const Rect& part, Color32 color, Vector3 normal = {}) {
        AddQuad(place, part, color, color, normal);
    }
    void AddQuad(const Rect& place, const Rect& part, Color32 lower, Color32 upper, Vector3 normal = {});
    // The corners in the order lower left, upper left, upper right, lower right of vertices that are there.
    void AddQuadIndices(uint32_t a, uint32_t b, uint32_t c, uint32_t d);

    void Append(const UiMesh& other);

    // Leaves only what lies no further along a direction than the limit.
    void Cut(Vector2 direction, float limit);

    Rect Bounds() const;
};

}  // namespace Platform
