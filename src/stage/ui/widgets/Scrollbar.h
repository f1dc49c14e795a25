#pragma once

#include "platform/loop/Event.h"
#include "stage/ui/events/UiEvents.h"
#include "stage/ui/layout/UiBehaviour.h"
#include "stage/ui/templates/FieldReader.h"

namespace Platform {

// Shows which part of a long content is visible. Players can drag it to see another part.
class Scrollbar final : public UiBehaviour, public IPressHandler, public IDragHandler {
public:
    Ref<RectTransform> handle;
    bool horizontal = false;

    Event<float> onDragged;  // the value that the player dragged to

    // 0 is the left or bottom end, 1 the right or top end.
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
