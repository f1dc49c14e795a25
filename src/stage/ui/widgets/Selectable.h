#pragma once

#include <memory>

#include "platform/math/Color.h"
#include "stage/ui/events/UiEvents.h"
#include "stage/ui/layout/UiBehaviour.h"

namespace Platform {

// The base class of widgets that players can press. A widget looks darker while it is pressed, and pale while it is
// disabled. Subclasses that override an event handler must also call the overridden function.
class Selectable : public UiBehaviour, public IPressHandler {
public:
    // Returns true if the widget reacts to the player. Returns false if it is disabled, even temporarily by
    // DisableWhileHeld, or if it is in a disabled canvas group.
    bool IsInteractable() const;
    void SetInteractable(bool value);
    // Disables the widget until the returned pointer and all of its copies are destroyed. Keep the pointer while you
    // wait for a server's response, so that the player can't tap the widget again.
    [[nodiscard]] std::shared_ptr<const void> DisableWhileHeld();

    Clicks clicks = Clicks::Single;

    Color pressedTint{0.88f, 0.88f, 0.9f};
    Color disabledTint{0.8f, 0.82f, 0.86f, 0.55f};

    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override;
    void OnDisabled() override;
    // Accepts a click only if it began on this widget, and the widget hasn't been deactivated since then. A widget that
    // was deactivated in between might now show something else, such as another row of a list.
    Clicks TakesClicks() const override { return pressed && IsInteractable() ? clicks : Clicks::None; }

private:
    void ShowState();

    bool interactable = true;
    bool pressed = false;
    int occupations = 0;
};

}  // namespace Platform
