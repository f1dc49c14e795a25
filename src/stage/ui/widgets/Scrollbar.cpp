#include "stage/ui/widgets/Scrollbar.h"

#include <algorithm>

#include "stage/ui/drawing/Canvas.h"

namespace Platform {

void Scrollbar::Show(float newValue, float newShare) {
    value = Mathf::Clamp01(newValue);
    share = std::clamp(newShare, 0.05f, 1.0f);
    if (!handle) return;
    const float low = value * (1.0f - share);
    Vector2 min, max{1.0f, 1.0f};
    (horizontal ? min.x : min.y) = low;
    (horizontal ? max.x : max.y) = low + share;
    handle->SetAnchors(min, max);
    handle->Object().SetActive(share < 1.0f);
}

void Scrollbar::OnDrag(PointerEvent& event) {
    const Canvas* canvas = GetRect().GetCanvas();
    if (!canvas || share >= 1.0f) return;
    const Axis axis = horizontal ? Axis::Horizontal : Axis::Vertical;
    const Vector2 point = canvas->ToLocal(event.position, GetRect()) - GetRect().LocalRect().Min();
    const float at = Along(point, axis) / std::max(Along(GetRect().Size(), axis), 1.0f);
    onDragged(Mathf::Clamp01((at - share / 2.0f) / (1.0f - share)));
}

}  // namespace Platform
