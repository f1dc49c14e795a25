#pragma once

#include "platform/math/Gradient.h"
#include "stage/rendering/Renderer.h"
#include "stage/rendering/Ribbon.h"

namespace Platform {

// A line through points that always shows its broad side.
class LineRenderer : public Renderer {
public:
    std::vector<Vector3> positions;
    bool useWorldSpace = true;  // else the object's
    float startWidth = 0.1f;
    float endWidth = 0.1f;
    Gradient color;

    void Draw(DrawList& list, const Camera& camera) override;

private:
    Mesh mesh{"Line"};
    std::vector<RibbonPoint> points;
};

// The way that its object has come, as far as it is not forgotten yet.
class TrailRenderer : public Renderer {
public:
    float time = 0.5f;  // seconds until a point is forgotten
    float minVertexDistance = 0.1f;
    float startWidth = 0.1f;  // at the object
    float endWidth = 0.0f;
    Gradient color{Color::White, Color::White.WithAlpha(0.0f)};
    bool emitting = true;

    void Clear() { trail.clear(); }
    // Also where its object has been further on its way already.
    void EndHere();

    void OnLateFrame() override;
    int Order() const override { return 900; }
    void Draw(DrawList& list, const Camera& camera) override;

private:
    struct Point {
        Vector3 position;
        double born;
    };

    std::vector<Point> trail;  // the oldest first
    Mesh mesh{"Trail"};
    std::vector<RibbonPoint> points;
};

}  // namespace Platform
