#pragma once

#include <limits>

#include "platform/math/Rect.h"
#include "stage/ui/layout/UiBehaviour.h"

// The part of the screen that no notch and no round corner covers, in pixels of the screen.
class UISafeAreaUtils {
public:
    // Shows on a desktop how a screen looks on a phone.
    enum class SimulatedDeviceType { None, iPhoneX, iPhoneXsMax, Pixel3XL, Notchless };
    static inline SimulatedDeviceType SimulatedDevice = SimulatedDeviceType::None;

    static Platform::Rect GetSafeArea(const Platform::Engine& engine);
    // What is left out on the right and on the left, and at the top and at the bottom.
    static Platform::Vector2 HorizontalOffset(const Platform::Engine& engine);
    static Platform::Vector2 VerticalOffset(const Platform::Engine& engine);
    // As a share of the screen's height.
    static float GetNormalizedHeight(const Platform::Engine& engine);
};

// Moves single edges of its rectangle into the safe area, by pixels of the screen. What fills a whole screen stands in
// a Safe instead.
class UISafeArea final : public Platform::UiBehaviour {
public:
    struct Side {
        bool enabled = false;
        bool reverse = false;  // outwards
        float most = std::numeric_limits<float>::max();
    };
    Side top, bottom, left, right;

    // When the area has changed; what others do to the edges in between stays.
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
