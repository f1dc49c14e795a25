#pragma once

#include "platform/loop/Event.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/widgets/Selectable.h"

namespace Platform {

// A switch that is on or off.
class Toggle final : public Selectable {
public:
    Ref<SceneObject> on, off;  // `on` is visible while the switch is on, and `off` while it is off

    Event<bool> onChanged;  // raised after every change, by the player or by code

    // Accept quick clicks, because toggles are often close together, and players might switch several of them in a row.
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
