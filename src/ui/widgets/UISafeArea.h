#pragma once

#include <limits>

#include "platform/math/Rect.h"
#include "stage/ui/layout/UiBehaviour.h"

// The part of the screen that isn't covered by a notch or by rounded corners, in pixels.
class UISafeAreaUtils {
public:
    // Simulates the safe area of a phone's screen on a desktop.
    enum class SimulatedDeviceType { None, iPhoneX, iPhoneXsMax, Pixel3XL, Notchless };
    static inline SimulatedDeviceType SimulatedDevice = SimulatedDeviceType::None;

    static Platform::Rect GetSafeArea(const Platform::Engine& engine);
    // The sizes of the unsafe areas: x is at the right or top, y is at the left or bottom.
    static Platform::Vector2 HorizontalOffset(const Platform::Engine& engine);
    static Platform::Vector2 VerticalOffset(const Platform::Engine& engine);
    // Returns the height of the safe area as a share of the screen's height.
    static float GetNormalizedHeight(const Platform::Engine& engine);
};

// Moves selected edges of this element into the safe area, in pixels of the screen. For content that fills a whole
// screen, use a Safe instead.
class UISafeArea final : public Platform::UiBehaviour {
public:
    struct Side {
        bool enabled = false;
        bool reverse = false;  // moves the edge outwards instead
        float most = std::numeric_limits<float>::max();
    };
    Side top, bottom, left, right;

    // Moves the edges only if the safe area has changed. Until then, other code may move them, too.
    void Refresh();

    void OnCreated() override { Refresh(); }
    void OnFrame() override { Refresh(); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        const auto describe = [&](const char* name, const char* reverse, const char* most, auto& side) {
            visit(name, side.enabled);
            visit(reverse, side.reverse);
            visit(most, side.most);
        };
        describe("top", "topOutwards", "topMost", self.top);
        describe("bottom", "bottomOutwards", "bottomMost", self.bottom);
        describe("left", "leftOutwards", "leftMost", self.left);
        describe("right", "rightOutwards", "rightMost", self.right);
    }

private:
    Platform::Rect lastSafeArea;
};
