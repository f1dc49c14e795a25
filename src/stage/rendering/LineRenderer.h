#pragma once

#include "platform/math/Gradient.h"
#include "stage/rendering/Renderer.h"
#include "stage/rendering/Ribbon.h"

namespace Platform {

// Draws a line through points. Its flat side always faces the camera.
class LineRenderer : public Renderer {
public:
    std::vector<Vector3> positions;
    bool useWorldSpace = true;  // if false, positions are relative to the object
    float startWidth = 0.1f;
    float endWidth = 0.1f;
    Gradient color;

    void Draw(DrawList& list, const Camera& camera) override;

private:
    Mesh mesh{"Line"};
    std::vector<RibbonPoint> points;
};

// Draws the trail that its object leaves behind when it moves.
class TrailRenderer : public Renderer {
public:
    float time = 0.5f;  // in seconds, until a point disappears
    float minVertexDistance = 0.1f;
    float startWidth = 0.1f;  // the width next to the object
    float endWidth = 0.0f;
    Gradient color{Color::White, Color::White.WithAlpha(0.0f)};
    bool emitting = true;

    void Clear() { trail.clear(); }
    // Ends the trail at the object's current position, and removes points beyond it.
    void EndHere();

    void OnLateFrame() override;
    int Order() const override { return 900; }
    void Draw(DrawList& list, const Camera& camera) override;

private:
    struct Point {
        Vector3 position;
        double born;
    };

    std::vector<Point> trail;  // oldest first
    Mesh mesh{"Trail"};
    std::vector<RibbonPoint> points;
};

}  // namespace Platform
