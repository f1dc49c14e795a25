#pragma once

#include <memory>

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
    // Off, and seen to be, for as long as somebody keeps a copy of what this returns: so whoever asks a server for
    // something hears of one tap until the answer is there.
    [[nodiscard]] std::shared_ptr<const void> Occupy();

    Clicks clicks = Clicks::Single;

    Color pressedTint{0.88f, 0.88f, 0.9f};
    Color disabledTint{0.8f, 0.82f, 0.86f, 0.55f};

    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override;
    void OnDisabled() override;
    // Of those that began here while it was on: it may have stood for something else in between.
    Clicks TakesClicks() const override { return pressed && IsInteractable() ? clicks : Clicks::None; }

private:
    void ShowState();

    bool interactable = true;
    bool pressed = false;
    int occupations = 0;
};

}  // namespace Platform
