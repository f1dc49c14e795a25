#include "ui/graphics/UICustomGradient.h"

#include "platform/loop/Engine.h"

using namespace Platform;

void UICustomGradient::SetColors(Color start, Color end) {
    startColor = start;
    endColor = end;
    ForceRedraw();
}

void UICustomGradient::ForceRedraw() {
    if (Graphic* graphic = GetRect().GetGraphic()) graphic->MarkMesh();
}

void UICustomGradient::OnFrame() {
    if (!animateColor) return;
    animationTime += GetEngine().time.deltaTime * direction * 0.5f;
    // Reverse the direction at both ends. If a long frame has moved the gradient beyond an end, move it back by the
    // same amount.
    if (animationTime > 1.0f || animationTime < 0.0f) {
        animationTime = Mathf::Clamp01(animationTime > 1.0f ? 2.0f - animationTime : -animationTime);
        direction = -direction;
    }
    ForceRedraw();
}

void UICustomGradient::ModifyMesh(UiMesh& mesh) {
    if (mesh.vertices.empty()) return;
    const Rect bounds = mesh.Bounds();
    for (Vertex& vertex : mesh.vertices) {
        if (!horizontal) {
            const float height = Mathf::InverseLerp(bounds.YMin(), bounds.YMax(), vertex.position.y) - offset;
            vertex.color = Lerp(endColor, startColor, height);
            continue;
        }
        float way = Mathf::InverseLerp(bounds.XMin(), bounds.XMax(), vertex.position.x) - offset;
        if (animateColor) way += animationTime;
        // An animated gradient continues beyond its end with the colours in reverse order.
        vertex.color =
            animateColor && way > 1.0f ? Lerp(endColor, startColor, way - 1.0f) : Lerp(startColor, endColor, way);
    }
}
