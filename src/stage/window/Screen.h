#pragma once

#include "platform/loop/Event.h"
#include "platform/math/Rect.h"

namespace Platform {

// The surface that the player looks at, in pixels from its lower left corner.
class Screen {
public:
    static constexpr float UsualDpi = 96.0f;  // of a desktop that does not tell

    int Width() const { return width; }
    int Height() const { return height; }
    float Dpi() const { return dpi; }
    // Free of notches and rounded corners.
    Rect SafeArea() const { return safeArea; }

    // Wider than high: much stands elsewhere then.
    bool IsWide() const { return width > height; }
    Event<bool> onTurned;  // whether it is wide now

    // The safe area becomes the whole screen.
    void Set(int newWidth, int newHeight, float newDpi) {
        const bool wasWide = IsWide();
        width = newWidth;
        height = newHeight;
        dpi = newDpi;
        safeArea = {0.0f, 0.0f, static_cast<float>(width), static_cast<float>(height)};
        if (IsWide() != wasWide) onTurned(IsWide());
    }
    void SetSafeArea(Rect area) { safeArea = area; }

private:
    int width = 0;
    int height = 0;
    float dpi = 0.0f;
    Rect safeArea;
};

}  // namespace Platform
