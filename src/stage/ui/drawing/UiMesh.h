#pragma once

#include <vector>

#include "platform/math/Rect.h"
#include "stage/rendering/Mesh.h"

namespace Platform {

// The triangles of a graphic, relative to its pivot. They use the same vertex format as all meshes, so the normal tells
// the shader what a vertex belongs to:
//
//   a shape or picture:  x, y: position in a rounded corner, whose edge has length 1; z: softness of the edge, or 0
//   a glyph:             x: distance value of its edge, 0.5 for the normal outline; y: softness; z: -1
//
// Vertices without a picture have the texture coordinates NoPicture, or Rim if only a band along the edge is filled.
struct UiMesh {
    static constexpr Vector2 NoPicture{-2.0f, -2.0f};
    // The band begins at this fraction of the way from the inside (0) to the edge (1).
    static constexpr Vector2 Rim(float begin) { return {-3.0f - begin, -3.0f - begin}; }

    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices;

    void Clear() {
        vertices.clear();
        indices.clear();
    }
    // Adds a rectangle of two triangles. For a plain colour, pass Rect::MinMax(NoPicture, NoPicture) as `part`.
    void AddQuad(const Rect& place, const Rect& part, Color32 color, Vector3 normal = {}) {
        AddQuad(place, part, color, color, normal);
    }
    void AddQuad(const Rect& place, const Rect& part, Color32 lower, Color32 upper, Vector3 normal = {});
    // Adds two triangles between existing vertices, in the order lower left, upper left, upper right, lower right.
    void AddQuadIndices(uint32_t a, uint32_t b, uint32_t c, uint32_t d);

    void Append(const UiMesh& other);

    // Cuts off everything beyond the limit in this direction.
    void Cut(Vector2 direction, float limit);

    Rect Bounds() const;
};

}  // namespace Platform
