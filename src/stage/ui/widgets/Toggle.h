#pragma once

#include "platform/loop/Event.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/widgets/Selectable.h"

namespace Platform {

// A switch that is on or off.
class Toggle final : public Selectable {
public:
    Ref<SceneObject> on, off;  // what is seen in each state

    Event<bool> onChanged;  // also when it is set by code, if that changes it

    // Several often stand close together, and are switched one after the other.
    Toggle() { clicks = Clicks::Quick; }

    bool IsOn() const { return isOn; }
    void SetOn(bool value);

    void OnPointerClick(PointerEvent&) override {
        if (IsInteractable()) SetOn(!isOn);
    }
    void OnCreated() override { ShowState(); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("on", self.on, MayBeMissing);
        visit("off", self.off, MayBeMissing);
        visit("checked", self.isOn);
    }

private:
    void ShowState() {
        if (on) on->SetActive(isOn);
        if (off) off->SetActive(!isOn);
    }

    bool isOn = false;
};

}  // namespace Platform
