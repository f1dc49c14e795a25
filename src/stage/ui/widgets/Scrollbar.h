#pragma once

#include "platform/loop/Event.h"
#include "stage/ui/events/UiEvents.h"
#include "stage/ui/layout/UiBehaviour.h"
#include "stage/ui/templates/FieldReader.h"

namespace Platform {

// Shows which part of a scroll area's content is visible. Players can drag the scrollbar to see a different part.
class Scrollbar final : public UiBehaviour, public IPressHandler, public IDragHandler {
public:
    Ref<RectTransform> handle;
    bool horizontal = false;

    Event<float> onDragged;  // raised when the player has dragged the scrollbar to this value

    // Returns the scroll position: 0 means the left or bottom end, and 1 means the right or top end.
    float Value() const { return value; }
    void Show(float newValue, float newShare);

    void OnPointerDown(PointerEvent& event) override { OnDrag(event); }
    void OnDrag(PointerEvent& event) override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("handle", self.handle, MayBeMissing);
        visit("horizontal", self.horizontal);
    }

private:
    float value = 0.0f, share = 1.0f;
};

}  // namespace Platform
