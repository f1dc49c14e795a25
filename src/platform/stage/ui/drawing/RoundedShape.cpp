/*
 * Adds a rectangle with round, soft corners to a mesh. Square corners need just one quad.
 * Otherwise a grid of four by four vertices makes nine parts, and each vertex carries its distance
 * from the corner's centre in units of the corner, from which the shader can draw the edge.
 */
#include "platform/stage/ui/drawing/RoundedShape.h"

#include <algorithm>

namespace Platform {

void RoundedShape::AddTo(UiMesh& mesh) const {
    const float halfSide = std::min(place.width, place.height) / 2.0f;
    if (halfSide <= 0.0f) return;
    // A soft edge needs corners at least as round as it is wide.
    const float corner = std::min(std::max(radius, softness), halfSide);
    const auto color = [&](float y) { return Color32(Lerp(lower, upper, (y - place.y) / place.height)); };
    if (corner <= 0.0f) {
        mesh.AddQuad(place, part, color(place.YMin()));
        // AddQuad has put its four vertices at the end; the second and third lie at YMax.
        const size_t first = mesh.vertices.size() - 4;
        mesh.vertices[first + 1].color = mesh.vertices[first + 2].color = color(place.YMax());
        return;
    }
    // Nine parts; the outer ones reach a little beyond the edge, where the shader lets it fade.
    const float beyond = softness / 2.0f + pixel;
    // With radius 10, softness 4 and pixel 1, beyond is 3 and reach 1.3: the edge itself lies at
    // 1.
    const float reach = 1.0f + beyond / corner;
    const float columns[] = {place.XMin() - beyond, place.XMin() + corner, place.XMax() - corner,
                             place.XMax() + beyond};
    const float rows[] = {place.YMin() - beyond, place.YMin() + corner, place.YMax() - corner, place.YMax() + beyond};
    const float distances[] = {reach, 0.0f, 0.0f, reach};
    const auto first = static_cast<uint32_t>(mesh.vertices.size());
    for (int row = 0; row < 4; ++row) {
        for (int column = 0; column < 4; ++column) {
            const float x = columns[column], y = rows[row];
            mesh.vertices.push_back({{x, y, 0.0f},
                                     {distances[column], distances[row], softness / corner},
                                     {part.x + part.width * (x - place.x) / place.width,
                                      part.y + part.height * (y - place.y) / place.height},
                                     color(y)});
        }
    }
    for (uint32_t row = 0; row < 3; ++row) {
        for (uint32_t column = 0; column < 3; ++column) {
            // Four vertices make a row, so corner + 4 is the next row's vertex in the same column.
            const uint32_t corner = first + row * 4 + column;
            mesh.AddQuadIndices(corner, corner + 4, corner + 5, corner + 1);
        }
    }
}

}  // namespace Platform
