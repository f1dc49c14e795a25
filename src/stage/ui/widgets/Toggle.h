#pragma once

#include "platform/loop/Event.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/widgets/Selectable.h"

namespace Platform {

// A switch that is on or off.
class Toggle final : public Selectable {
public:
    Ref<SceneObject> on, off;  // visible in the respective state

    Event<bool> onChanged;  // called after every change, by the player or by code

    // Toggles are often close together, and players may switch several in quick succession.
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
