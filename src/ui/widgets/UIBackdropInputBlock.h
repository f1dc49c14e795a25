#pragma once

#include <functional>

#include "stage/ui/events/UiEvents.h"
#include "ui/views/CanvasView.h"

// An invisible view that covers the whole screen and receives all touches, so that nothing behind it reacts.
class UIBackdropInputBlock final : public Marrowvale::UI::CanvasView, public Platform::IPressHandler {
public:
    static UIBackdropInputBlock& Create(Platform::Engine& engine);
    // Returns whether a UIBackdropInputBlock is currently on top of all other views.
    static bool IsUp(Platform::Engine& engine);

    void SetClickCallback(std::function<void()> callback) { clickCallback = std::move(callback); }

    Platform::Clicks TakesClicks() const override {
        return clickCallback ? Platform::Clicks::Single : Platform::Clicks::None;
    }
    void OnPointerClick(Platform::PointerEvent&) override {
        if (clickCallback) clickCallback();
    }

private:
    std::function<void()> clickCallback;
};
