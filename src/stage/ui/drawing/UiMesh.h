#pragma once

#include <vector>

#include "platform/math/Rect.h"
#include "stage/rendering/Mesh.h"

namespace Platform {

// The triangles of a graphic, relative to its pivot. All meshes share one vertex format, but graphics need no normals.
// Instead, `normal` tells the shader how to draw a vertex:
//
//   a shape or picture:  x, y: position in a rounded corner, whose edge has length 1; z: softness of the edge, or 0
//   a glyph:             x: distance value of its edge, 0.5 for the normal outline; y: softness; z: -1
//
// If a vertex has no picture, its texture coordinates are NoPicture, or Rim if only the border of a shape is filled.
struct UiMesh {
    static constexpr Vector2 NoPicture{-2.0f, -2.0f};
    // Returns special texture coordinates, which tell the shader to fill only the border of a shape. `begin` is where
    // the border begins, from 0 (the centre) to 1 (the edge).
    static constexpr Vector2 Rim(float begin) { return {-3.0f - begin, -3.0f - begin}; }

    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices;

    void Clear() {
        vertices.clear();
        indices.clear();
    }
    // Adds a rectangle, which consists of two triangles. If it has a plain colour, pass Rect::MinMax(NoPicture,
    // NoPicture) as `part`.
    void AddQuad(const Rect& place, const Rect& part, Color32 color, Vector3 normal = {}) {
        AddQuad(place, part, color, color, normal);
    }
    void AddQuad(const Rect& place, const Rect& part, Color32 lower, Color32 upper, Vector3 normal = {});
    // Adds two triangles between four existing vertices. Their order is lower left, upper left, upper right, lower
    // right.
    void AddQuadIndices(uint32_t a, uint32_t b, uint32_t c, uint32_t d);

    void Append(const UiMesh& other);

    // Removes everything that is farther than `limit` from the origin in this direction. Triangles that cross this
    // border are cut.
    void Cut(Vector2 direction, float limit);

    Rect Bounds() const;
};

}  // namespace Platform
