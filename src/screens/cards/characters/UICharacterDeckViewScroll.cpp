#include "screens/cards/characters/UICharacterDeckViewScroll.h"

#include <algorithm>
#include <cmath>

#include "platform/loop/Engine.h"
#include "stage/ui/drawing/Canvas.h"

namespace Marrowvale {

bool UICharacterDeckViewScroll::OnBeginDrag(Platform::PointerEvent& event) {
    const Platform::Vector2 way = event.position - event.pressPosition;
    scrollDrag = std::abs(way.x) > std::abs(way.y);
    snapping.Complete();
    return scrollDrag;
}

void UICharacterDeckViewScroll::OnDrag(Platform::PointerEvent& event) {
    if (!scrollDrag) return;
    SetPosition(scrollPosition - event.delta.x / GetRect().GetCanvas()->ScaleFactor());
    constexpr float Middle = 1.0f;
    if (std::abs(scrollPosition) <= (Middle - selectedAreaRatio) * CellSize) return;
    const int step = scrollPosition > 0.0f ? 1 : -1;
    scrollDrag = false;  // ignore the rest of this swipe
    Snap();
    CardCursorTransition(step);
}

void UICharacterDeckViewScroll::SetPosition(float position) {
    const Platform::Vector2 place = card->AnchoredPosition();
    card->SetAnchoredPosition({place.x + scrollPosition - position, place.y});
    scrollPosition = position;
    SetScale(1.0f - std::min(std::abs(position) / scaleDistance, 1.0f) * scaleOffset);
}

void UICharacterDeckViewScroll::SetScale(float scale) { card->Object().transform.localScale = {scale, scale, 1.0f}; }

void UICharacterDeckViewScroll::Snap() {
    constexpr float Seconds = 0.2f;
    snapping.Kill();
    if (scrollPosition == 0.0f) return;
    snapping =
        GetEngine().tweens.FromTo(scrollPosition, 0.0f, Seconds, [this](float position) { SetPosition(position); });
    snapping.SetEase(Platform::Ease::OutCubic);
    snapping.SetObject(*this);
}

}  // namespace Marrowvale
