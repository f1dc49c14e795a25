#pragma once

#include "platform/data/Fields.h"
#include "platform/loop/Event.h"
#include "platform/tween/Tween.h"
#include "stage/ui/events/UiEvents.h"
#include "stage/ui/layout/UiBehaviour.h"

namespace Marrowvale {

// Before the character that is shown in large: a finger pulls him aside, and the next one comes in his place. He snaps
// back when it has not pulled far enough.
class UICharacterDeckViewScroll final : public Platform::UiBehaviour,
                                        public Platform::IPressHandler,
                                        public Platform::IDragHandler {
public:
    Platform::Event<int> CardCursorTransition;  // 1: to the next one, -1: to the one before

    // Only sideways; other drags are for whoever lies behind.
    bool OnBeginDrag(Platform::PointerEvent& event) override;
    void OnDrag(Platform::PointerEvent& event) override;
    void OnEndDrag(Platform::PointerEvent&) override { Snap(); }
    void OnPointerDown(Platform::PointerEvent&) override { SetScale(PressedScale); }
    void OnPointerUp(Platform::PointerEvent&) override { SetScale(1.0f); }
    void OnDisabled() override {
        UiBehaviour::OnDisabled();
        snapping.Complete();
    }

    FIELDS(card, selectedAreaRatio, scaleDistance, scaleOffset)

private:
    static constexpr float CellSize = 919.0f, PressedScale = 0.99f;

    // How far he is pulled to the left.
    void SetPosition(float position);
    void SetScale(float scale);
    void Snap();

    Platform::Ref<Platform::RectTransform> card;
    float selectedAreaRatio = 0.75f;  // of the cell's width: within it he stays
    float scaleDistance = CellSize;   // at which he is smaller by the offset
    float scaleOffset = 0.15f;

    float scrollPosition = 0.0f;
    bool scrollDrag = false;
    Platform::Tween snapping;
};

}  // namespace Marrowvale
