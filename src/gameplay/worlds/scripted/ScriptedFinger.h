#pragma once

#include "gameplay/simulation/gestures/ITouchScreen.h"

namespace Gameplay {

// A simulated touch screen on which a script moves one finger.
class ScriptedFinger final : public ITouchScreen {
public:
    static constexpr Platform::Vector2 CommonPhone{750.0f, 1334.0f};
    static constexpr float CommonDpi = 326.0f;

    explicit ScriptedFinger(Platform::Vector2 size = CommonPhone) : size(size) {}

    // The next two functions start a swipe or a tap in the next frame.
    void Swipe(Platform::Vector2 from, Platform::Vector2 to, float seconds);
    void Tap(Platform::Vector2 position, float seconds = 0.05f) { Swipe(position, position, seconds); }
    bool IsBusy() const { return isBusy; }

    // Simulates a window that is resized or moved to another screen.
    void ChangeScreen(Platform::Vector2 newSize, float newDpi) {
        size = newSize;
        dpi = newDpi;
    }

    // Moves the finger. Must be called once per frame, before the touches are read.
    void Advance(float deltaTime);

    Platform::Vector2 Size() const override { return size; }
    float Dpi() const override { return dpi; }
    const std::vector<Platform::Touch>& Touches() const override { return touches; }
    bool IsInterface(Platform::Vector2) const override { return false; }

private:
    Platform::Vector2 size;
    float dpi = CommonDpi;
    std::vector<Platform::Touch> touches;
    bool isBusy = false;
    Platform::Vector2 start, end;
    float duration = 0.0f;
    float elapsed = 0.0f;
};

}  // namespace Gameplay
