#pragma once

#include "platform/math/Gradient.h"
#include "stage/rendering/Renderer.h"
#include "stage/rendering/Ribbon.h"

namespace Platform {

// Draws a line through several points, as a flat band that always faces the camera.
class LineRenderer : public Renderer {
public:
    std::vector<Vector3> positions;
    bool useWorldSpace = true;  // if false, positions are relative to the scene object
    float startWidth = 0.1f;
    float endWidth = 0.1f;
    Gradient color;

    void Draw(DrawList& list, const Camera& camera) override;

private:
    Mesh mesh{"Line"};
    std::vector<RibbonPoint> points;
};

// Draws a trail behind its scene object when the object moves.
class TrailRenderer : public Renderer {
public:
    float time = 0.5f;  // seconds until a point disappears
    float minVertexDistance = 0.1f;
    float startWidth = 0.1f;  // width of the trail at the object
    float endWidth = 0.0f;
    Gradient color{Color::White, Color::White.WithAlpha(0.0f)};
    bool emitting = true;

    void Clear() { trail.clear(); }
    // Stops the trail at the object's current position. Removes points that are already beyond that position.
    void EndHere();

    void OnLateFrame() override;
    int Order() const override { return 900; }
    void Draw(DrawList& list, const Camera& camera) override;

private:
    struct Point {
        Vector3 position;
        double born;
    };

    std::vector<Point> trail;  // oldest point first
    Mesh mesh{"Trail"};
    std::vector<RibbonPoint> points;
};

}  // namespace Platform
