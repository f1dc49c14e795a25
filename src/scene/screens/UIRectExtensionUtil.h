#pragma once

#include "platform/scene/SceneObject.h"
#include "stage/ui/layout/RectTransform.h"

// Functions that position and resize rectangles on a canvas.
namespace Utils {

inline void SetRectSize(Platform::RectTransform& rect, float width, float height) {
    rect.SetSizeDelta({width, height});
}

// The next four functions set the distance between one edge of the rectangle and the same edge of its parent. The
// rectangle must be anchored to this edge.
inline void SetRectLeft(Platform::RectTransform& rect, float left) {
    rect.SetOffsets({left, rect.OffsetMin().y}, rect.OffsetMax());
}
inline void SetRectRight(Platform::RectTransform& rect, float right) {
    rect.SetOffsets(rect.OffsetMin(), {-right, rect.OffsetMax().y});
}
inline void SetRectTop(Platform::RectTransform& rect, float top) {
    rect.SetOffsets(rect.OffsetMin(), {rect.OffsetMax().x, -top});
}
inline void SetRectBottom(Platform::RectTransform& rect, float bottom) {
    rect.SetOffsets({rect.OffsetMin().x, bottom}, rect.OffsetMax());
}

// Changes the pivot without moving the rectangle on the screen.
inline void SetPivot(Platform::RectTransform& rect, Platform::Vector2 pivot) {
    Platform::Transform& transform = rect.Object().transform;
    const Platform::Vector2 share = pivot - rect.Pivot(), size = rect.Size();
    const Platform::Vector3 move{size.x * share.x * transform.localScale.x, size.y * share.y * transform.localScale.y,
                                 0.0f};
    const Platform::Vector3 position = transform.localPosition + transform.localRotation * move;
    rect.SetPivot(pivot);
    transform.localPosition = position;
}

// The next functions convert fractions of a rectangle's size to lengths, and lengths to fractions.
inline float GetRelativeScreenX(const Platform::RectTransform& canvas, float rate) { return canvas.Size().x * rate; }
inline float GetRelativeScreenY(const Platform::RectTransform& canvas, float rate) { return canvas.Size().y * rate; }
inline float GetRelativeXValue(const Platform::RectTransform& canvas, float value) { return value / canvas.Size().x; }
inline float GetRelativeYValue(const Platform::RectTransform& canvas, float value) { return value / canvas.Size().y; }

}  // namespace Utils
