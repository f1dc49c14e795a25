#pragma once

#include <functional>

#include "stage/ui/events/UiEvents.h"
#include "ui/views/CanvasView.h"

// Lies over the whole screen, unseen, and takes every touch.
class UIBackdropInputBlock final : public Marrowvale::UI::CanvasView, public Platform::IPressHandler {
public:
    static UIBackdropInputBlock& Create(Platform::Engine& engine);

    void SetClickCallback(std::function<void()> callback) { clickCallback = std::move(callback); }

    void OnPointerClick(Platform::PointerEvent&) override {
        if (clickCallback) clickCallback();
    }

private:
    std::function<void()> clickCallback;
};
