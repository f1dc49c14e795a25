#include "stage/ui/drawing/RoundedShape.h"

#include <algorithm>

namespace Platform {

void RoundedShape::AddPlain(UiMesh& mesh) const {
    // If there is both a light and a shade, the colour doesn't change linearly. Approximate it with four bands.
    const int rows = colors.light.a > 0.0f && colors.shade.a > 0.0f ? 4 : 1;
    for (int row = 0; row < rows; ++row) {
        const float low = static_cast<float>(row) / static_cast<float>(rows);
        const float height = 1.0f / static_cast<float>(rows);
        const Rect band{place.x, place.y + place.height * low, place.width, place.height * height};
        mesh.AddQuad(band, {part.x, part.y + part.height * low, part.width, part.height * height}, ColorAt(band.YMin()),
                     ColorAt(band.YMax()));
    }
}

void RoundedShape::AddTo(UiMesh& mesh) const {
    const Vector2 half = place.Size() * 0.5f;
    const float halfSide = std::min(half.x, half.y);
    if (halfSide <= 0.0f) return;
    Rect edge = place;  // the outline at which the shape has half of its opacity
    Vector2 corner, beyond;
    float soft = 0.0f;  // width of the soft edge, as a fraction of the corner's size
    if (fade > 0.0f) {
        corner = beyond = {std::min(fade, half.x) / 2.0f, std::min(fade, half.y) / 2.0f};
        edge = Rect::MinMax(place.Min() + corner, place.Max() - corner);
        soft = 2.0f;
    } else {
        // Enlarge the radius if necessary, because the soft edge must fit into the corner.
        const float round = std::min(std::max({radius, softness, rim}), halfSide);
        if (round <= 0.0f) return AddPlain(mesh);
        corner = {round, round};
        beyond = Vector2{1.0f, 1.0f} * (softness / 2.0f + pixel);
        soft = softness / round;
    }
    const Vector2 ring = UiMesh::Rim(1.0f - std::min(rim / corner.x, 1.0f));
    // Build the shape from nine rectangles. The outer ones reach slightly beyond the edge, where the shader fades them
    // out.
    const float reach = 1.0f + beyond.x / corner.x;
    const float columns[] = {edge.XMin() - beyond.x, edge.XMin() + corner.x, edge.XMax() - corner.x,
                             edge.XMax() + beyond.x};
    const float rows[] = {edge.YMin() - beyond.y, edge.YMin() + corner.y, edge.YMax() - corner.y,
                          edge.YMax() + beyond.y};
    const float distances[] = {reach, 0.0f, 0.0f, reach};
    const auto first = static_cast<uint32_t>(mesh.vertices.size());
    for (int row = 0; row < 4; ++row) {
        for (int column = 0; column < 4; ++column) {
            const float x = columns[column], y = rows[row];
            const Vector2 inPicture{part.x + part.width * (x - place.x) / place.width,
                                    part.y + part.height * (y - place.y) / place.height};
            mesh.vertices.push_back(
                {{x, y, 0.0f}, {distances[column], distances[row], soft}, rim > 0.0f ? ring : inPicture, ColorAt(y)});
        }
    }
    for (uint32_t row = 0; row < 3; ++row) {
        for (uint32_t column = 0; column < 3; ++column) {
            if (rim > 0.0f && row == 1 && column == 1) continue;  // if only the border is filled, leave out the middle
            const uint32_t at = first + row * 4 + column;
            mesh.AddQuadIndices(at, at + 4, at + 5, at + 1);
        }
    }
}

}  // namespace Platform
