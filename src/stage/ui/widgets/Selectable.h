#pragma once

#include "platform/math/Color.h"
#include "stage/ui/events/UiEvents.h"
#include "stage/ui/layout/UiBehaviour.h"

namespace Platform {

// The base of what a player can press. It looks darker while it is pressed and pale while it cannot be. A derived
// class that overrides a handler calls this one first.
class Selectable : public UiBehaviour, public IPressHandler {
public:
    // Also asks the canvas groups around it.
    bool IsInteractable() const;
    void SetInteractable(bool value);

    Color pressedTint{0.88f, 0.88f, 0.9f};
    Color disabledTint{0.8f, 0.82f, 0.86f, 0.55f};

    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override;
    void OnDisabled() override;

private:
    void ShowState();

    bool interactable = true;
    bool pressed = false;
};

}  // namespace Platform
