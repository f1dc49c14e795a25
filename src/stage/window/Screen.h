#pragma once

#include "platform/loop/Event.h"
#include "platform/math/Rect.h"

namespace Platform {

// The surface that the player sees. Positions are in pixels from its lower left corner.
class Screen {
public:
    static constexpr float UsualDpi = 96.0f;  // for displays that don't report their resolution

    int Width() const { return width; }
    int Height() const { return height; }
    float Dpi() const { return dpi; }
    // Returns the area without notches and rounded corners.
    Rect SafeArea() const { return safeArea; }

    // Returns true if the screen is wider than it is high. The user interface then has a different layout.
    bool IsWide() const { return width > height; }
    Event<bool> onTurned;  // the argument is the new value of IsWide

    // Sets the size, and makes the whole screen the safe area.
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
