#pragma once

#include <limits>

#include "platform/math/Rect.h"
#include "stage/ui/layout/UiBehaviour.h"

// Calculates the safe area: the part of the screen that isn't covered by a notch or by rounded corners. All sizes are
// in pixels.
class UISafeAreaUtils {
public:
    // On a desktop, the game can simulate the safe area of one of these phones.
    enum class SimulatedDeviceType { None, iPhoneX, iPhoneXsMax, Pixel3XL, Notchless };
    static inline SimulatedDeviceType SimulatedDevice = SimulatedDeviceType::None;

    static Platform::Rect GetSafeArea(const Platform::Engine& engine);
    // The next two functions return the widths of the unsafe areas at opposite edges of the screen: x is for the right
    // or top edge, and y for the left or bottom edge.
    static Platform::Vector2 HorizontalOffset(const Platform::Engine& engine);
    static Platform::Vector2 VerticalOffset(const Platform::Engine& engine);
    // Returns the height of the safe area as a fraction of the screen's height.
    static float GetNormalizedHeight(const Platform::Engine& engine);
};

// Moves the enabled edges of this element inwards. Each edge moves by the width of the unsafe area at the same edge of
// the screen, in pixels. If the content fills a whole screen, use a Safe element instead.
class UISafeArea final : public Platform::UiBehaviour {
public:
    struct Side {
        bool enabled = false;
        bool reverse = false;  // moves the edge outwards instead of inwards
        float most = std::numeric_limits<float>::max();
    };
    Side top, bottom, left, right;

    // Moves the edges if the safe area has changed since the last call. Otherwise leaves them where they are, because
    // other code might have moved them.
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
