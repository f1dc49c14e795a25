#pragma once

#include <memory>

#include "platform/math/Color.h"
#include "stage/ui/events/UiEvents.h"
#include "stage/ui/layout/UiBehaviour.h"

namespace Platform {

// The base class of widgets that players can press. They look darker while pressed, and pale while disabled. Derived
// classes that override a handler must call the base version, too.
class Selectable : public UiBehaviour, public IPressHandler {
public:
    // Returns false if the widget or a canvas group around it is disabled, or while the widget is occupied.
    bool IsInteractable() const;
    void SetInteractable(bool value);
    // Disables the widget visibly until all copies of the returned pointer are gone. Keep one while you wait for a
    // server's response, so that further taps have no effect.
    [[nodiscard]] std::shared_ptr<const void> Occupy();

    Clicks clicks = Clicks::Single;

    Color pressedTint{0.88f, 0.88f, 0.9f};
    Color disabledTint{0.8f, 0.82f, 0.86f, 0.55f};

    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override;
    void OnDisabled() override;
    // Accepts only clicks that began on this widget while it was interactable. If it was deactivated in between, it may
    // now stand for something else, such as another row of a list.
    Clicks TakesClicks() const override { return pressed && IsInteractable() ? clicks : Clicks::None; }

private:
    void ShowState();

    bool interactable = true;
    bool pressed = false;
    int occupations = 0;
};

}  // namespace Platform
