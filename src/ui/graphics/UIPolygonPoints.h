#pragma once

#include <sstream>

#include "stage/ui/drawing/Graphic.h"
#include "stage/ui/templates/Values.h"

// Draws a filled convex polygon. The positions of its corners are relative to the element's pivot.
class UIPolygonPoints final : public Platform::Graphic {
public:
    void DrawPolygon(std::vector<Platform::Vector2> points) {
        corners = std::move(points);
        MarkMesh();
    }

    // Reads the corners from a template, as in points="0,0 100,0 50,80".
    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        std::string text;
        visit("points", text);
        std::vector<Platform::Vector2> points;
        std::istringstream words(text);
        for (std::string word; words >> word;) points.push_back(Platform::Values::As<Platform::Vector2>(word));
        self.DrawPolygon(std::move(points));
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
