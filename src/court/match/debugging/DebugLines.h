#pragma once

#include <functional>

#include "stage/rendering/Camera.h"
#include "stage/rendering/Renderer.h"

namespace Gameplay {

// Draws lines for debugging. The draw callback is called in every frame and must add all lines again.
class DebugLines final : public Platform::Renderer {
    using Color = Platform::Color;
    using Vector3 = Platform::Vector3;

public:
    explicit DebugLines(std::function<void(DebugLines&)> draw) : draw(std::move(draw)) {}

    void Line(Vector3 from, Vector3 to, Color color);
    void WireSphere(Vector3 center, float radius, Color color);
    // Draws a regular polygon that is parallel to the ground.
    void RegularPolygon(Vector3 center, int points, float radius, Color color);
    void WireBox(Vector3 center, Vector3 size, Color color);

    // Returns how many corners a polygon needs to look like a circle from the camera's distance.
    int GetPolygonPoints(Vector3 position, float radius) const;

    void OnCreated() override;
    void Draw(Platform::DrawList& list, const Platform::Camera& camera) override;

private:
    void Circle(Vector3 center, Vector3 right, Vector3 up, int points, Color color);

    const std::function<void(DebugLines&)> draw;
    Platform::Mesh mesh{"DebugLines"};
    Vector3 eye;
};

}  // namespace Gameplay
