#pragma once

#include <functional>

#include "stage/ui/events/UiEvents.h"
#include "ui/views/CanvasView.h"

// An invisible view that covers the whole screen and receives all touches.
class UIBackdropInputBlock final : public Marrowvale::UI::CanvasView, public Platform::IPressHandler {
public:
    static UIBackdropInputBlock& Create(Platform::Engine& engine);
    // Whether a UIBackdropInputBlock is on top of the screen now, so that it receives all touches.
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
