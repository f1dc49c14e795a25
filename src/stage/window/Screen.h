#pragma once

#include "platform/loop/Event.h"
#include "platform/math/Rect.h"

namespace Platform {

// The area in which the game is shown: a window, or the whole screen of a phone. Positions are in pixels from the lower
// left corner.
class Screen {
public:
    static constexpr float UsualDpi = 96.0f;  // resolution of displays that don't report theirs

    int Width() const { return width; }
    int Height() const { return height; }
    float Dpi() const { return dpi; }
    // Returns the area that isn't covered by notches and rounded corners.
    Rect SafeArea() const { return safeArea; }

    // Returns whether the screen is wider than it is high. If so, the user interface has a different layout.
    bool IsWide() const { return width > height; }
    Event<bool> onTurned;  // raised with the new value of IsWide

    // Sets the size of the screen. Also resets the safe area to the whole screen.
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
