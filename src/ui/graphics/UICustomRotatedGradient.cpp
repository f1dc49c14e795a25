/*
 * Colours a mesh along a direction taken from an angle. ModifyMesh either tints the vertices in
 * place or rebuilds the mesh from coloured strips. SetGradient only stores the colours and marks
 * the mesh for this work.
 */
#include "ui/graphics/UICustomRotatedGradient.h"

#include <algorithm>
#include <cmath>

using namespace Platform;

void UICustomRotatedGradient::SetGradient(Platform::Gradient value) {
    gradient = std::move(value);
    MarkMesh();
}

void UICustomRotatedGradient::MarkMesh() {
    if (Graphic* graphic = GetRect().GetGraphic()) graphic->MarkMesh();
}

void UICustomRotatedGradient::ModifyMesh(UiMesh& mesh) {
    if (mesh.vertices.empty()) return;
    const Vector2 direction{std::cos(angle * Mathf::Deg2Rad), std::sin(angle * Mathf::Deg2Rad)};
    if (gradient.Colors().size() < 3) {
        Tint(mesh, direction);
    } else {
        CutIntoBands(mesh, direction);
    }
}

void UICustomRotatedGradient::Tint(UiMesh& mesh, Vector2 direction) const {
    const Rect place = GetRect().LocalRect();
    if (place.width <= 0.0f || place.height <= 0.0f) return;
    for (Vertex& vertex : mesh.vertices) {
        const float x = (vertex.position.x - place.x) / place.width, y = (vertex.position.y - place.y) / place.height;
        // At 0 degrees this is y, and at 90 degrees it is x. At 45 degrees the top right corner
        // gets about 1.21, so the value must be clamped.
        const float way = 0.5f + direction.y * (x - 0.5f) + direction.x * (y - 0.5f);
        vertex.color = Color(vertex.color) * gradient.Evaluate(Mathf::Clamp01(way));
    }
}

void UICustomRotatedGradient::CutIntoBands(UiMesh& mesh, Vector2 direction) {
    const auto along = [&](const Vertex& vertex) { return Dot({vertex.position.x, vertex.position.y}, direction); };
    const auto [first, last] = std::ranges::minmax(mesh.vertices, {}, along);
    const float begin = along(first), length = along(last) - begin;
    std::swap(original, mesh);
    mesh.Clear();
    for (size_t key = 1; key < gradient.Colors().size(); ++key) {
        // Cuts a fresh copy down to the strip between two neighbouring colours. If the mesh begins
        // at 10 and is 200 long, colours at 0, 0.5 and 1 give strips from 10 to 110 and from 110
        // to 210.
        band = original;
        band.Cut(-direction, -(begin + gradient.Colors()[key - 1].time * length));
        band.Cut(direction, begin + gradient.Colors()[key].time * length);
        for (Vertex& vertex : band.vertices) {
            vertex.color = gradient.Evaluate(length > 0.0f ? Mathf::Clamp01((along(vertex) - begin) / length) : 0.0f);
        }
        mesh.Append(band);
    }
}
