#pragma once

#include "platform/stage/ui/drawing/Graphic.h"

// Fills a polygon without dents, whose corners are given as they are seen from the pivot.
class UIPolygonPoints final : public Platform::Graphic {
public:
    void DrawPolygon(std::vector<Platform::Vector2> points) {
        corners = std::move(points);
        MarkMesh();
    }

protected:
    void Fill(Platform::UiMesh& mesh, const Platform::Canvas&) override {
        for (const Platform::Vector2 corner : corners) {
            mesh.vertices.push_back(
                {.position = {corner.x, corner.y, 0.0f}, .uv = Platform::UiMesh::NoPicture, .color = GetColor()});
        }
        for (uint32_t i = 2; i < corners.size(); ++i) mesh.indices.insert(mesh.indices.end(), {0, i - 1, i});
    }

private:
    std::vector<Platform::Vector2> corners;
};
