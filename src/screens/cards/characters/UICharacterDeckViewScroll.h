#pragma once

#include "platform/data/Fields.h"
#include "platform/loop/Event.h"
#include "platform/tween/Tween.h"
#include "stage/ui/events/UiEvents.h"
#include "stage/ui/layout/UiBehaviour.h"

namespace Marrowvale {

// Lets the player swipe from one character to the next. The shown character follows the finger, and snaps back if the
// swipe is too short.
class UICharacterDeckViewScroll final : public Platform::UiBehaviour,
                                        public Platform::IPressHandler,
                                        public Platform::IDragHandler {
public:
    Platform::Event<int> CardCursorTransition;  // 1 for the next character, -1 for the previous one

    // Accepts only horizontal drags. Other drags go to the closest parent that handles drags.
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

    // Places the character `position` canvas units to the left of its usual place, and shrinks it with the distance.
    void SetPosition(float position);
    void SetScale(float scale);
    void Snap();

    Platform::Ref<Platform::RectTransform> card;
    // The player must swipe farther than (1 - selectedAreaRatio) * CellSize to reach the next character.
    float selectedAreaRatio = 0.75f;
    float scaleDistance = CellSize;  // at this distance from its usual place, the character is smaller by scaleOffset
    float scaleOffset = 0.15f;

    float scrollPosition = 0.0f;
    bool scrollDrag = false;
    Platform::Tween snapping;
};

}  // namespace Marrowvale
