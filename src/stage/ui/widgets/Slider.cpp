#include "stage/ui/widgets/Slider.h"

#include <algorithm>
#include <cmath>

#include "stage/ui/drawing/Canvas.h"

namespace Platform {

void Slider::SetValue(float wanted) {
    wanted = std::clamp(whole ? std::round(wanted) : wanted, min, max);
    if (wanted == value) return;
    value = wanted;
    Show();
    onChanged(value);
}

void Slider::SetRange(float lowest, float highest, bool onlyWhole) {
    min = lowest;
    max = std::max(lowest, highest);
    whole = onlyWhole;
    SetValue(value);
    Show();
}

void Slider::Show() {
    const float share = max > min ? (value - min) / (max - min) : 0.0f;
    if (fill) fill->SetAnchors(fill->AnchorMin(), {share, fill->AnchorMax().y});
    if (handle) handle->SetAnchors({share, handle->AnchorMin().y}, {share, handle->AnchorMax().y});
}

void Slider::Follow(const PointerEvent& event) {
    const Canvas* canvas = GetRect().GetCanvas();
    if (!IsInteractable() || !canvas) return;
    const Rect rect = GetRect().LocalRect();
    const float share = (canvas->ToLocal(event.position, GetRect()).x - rect.x) / std::max(rect.width, 1.0f);
    SetValue(min + (max - min) * Mathf::Clamp01(share));
}

void Slider::OnPointerDown(PointerEvent& event) {
    Selectable::OnPointerDown(event);
    Follow(event);
}

// Accepts only horizontal drags, so that vertical drags can scroll a list that contains the slider.
bool Slider::OnBeginDrag(PointerEvent& event) {
    const Vector2 way = event.position - event.pressPosition;
    return IsInteractable() && std::abs(way.x) >= std::abs(way.y);
}

void Slider::OnDrag(PointerEvent& event) { Follow(event); }

}  // namespace Platform
