#pragma once

#include "platform/loop/Event.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/widgets/Selectable.h"

namespace Platform {

// Lets the player choose a value from a range by dragging. If it has no handle and isn't interactable, it is a progress
// bar.
class Slider final : public Selectable, public IDragHandler {
public:
    Ref<RectTransform> fill;    // extends from the left end to the current value
    Ref<RectTransform> handle;  // is moved to the current value

    Event<float> onChanged;  // raised after every change, by the player or by code

    float Value() const { return value; }
    void SetValue(float wanted);
    void SetRange(float lowest, float highest, bool onlyWhole = false);

    void OnPointerDown(PointerEvent& event) override;
    bool OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnCreated() override { Show(); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("fill", self.fill, MayBeMissing);
        visit("handle", self.handle, MayBeMissing);
        visit("value", self.value);
        visit("min", self.min);
        visit("max", self.max);
        visit("whole", self.whole);
    }

private:
    void Show();
    void Follow(const PointerEvent& event);

    float value = 0.0f, min = 0.0f, max = 1.0f;
    bool whole = false;
};

}  // namespace Platform
