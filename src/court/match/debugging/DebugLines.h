#pragma once

#include <functional>

#include "stage/rendering/Camera.h"
#include "stage/rendering/Renderer.h"

namespace Gameplay {

// Draws lines for developers' eyes: whoever has some says them anew for every picture.
class DebugLines final : public Platform::Renderer {
    using Color = Platform::Color;
    using Vector3 = Platform::Vector3;

public:
    explicit DebugLines(std::function<void(DebugLines&)> draw) : draw(std::move(draw)) {}

    void Line(Vector3 from, Vector3 to, Color color);
    void WireSphere(Vector3 center, float radius, Color color);
    // Lies on the ground unless it is turned.
    void RegularPolygon(Vector3 center, int points, float radius, Color color);
    void WireBox(Vector3 center, Vector3 size, Color color);

    // So many that a circle looks round from where the camera is.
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
