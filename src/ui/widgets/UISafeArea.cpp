/*
 * Turns the screen's safe area into insets and shifts an element's edges by them. GetSafeArea()
 * takes the rectangle from the simulated phone, or from the screen if none is set. The offset
 * functions measure what remains at each edge, and Refresh() applies the result when the rectangle
 * differs from the last one.
 */
#include "ui/widgets/UISafeArea.h"

#include "stage/Stage.h"

using namespace Platform;

namespace {

Vector2 ScreenSize(const Engine& engine) {
    const Screen& screen = Stage::Of(engine)->screen;
    return {static_cast<float>(screen.Width()), static_cast<float>(screen.Height())};
}

}  // namespace

Rect UISafeAreaUtils::GetSafeArea(const Engine& engine) {
    const Vector2 size = ScreenSize(engine);
    // Both arguments are fractions of the screen's height, measured from the bottom. On a screen
    // 1000 pixels high, 0.25 and 0.5 give a rectangle from y = 250 to 750.
    const auto upright = [&](float bottom, float height) {
        return Rect{0.0f, size.y * bottom, size.x, size.y * height};
    };
    switch (SimulatedDevice) {
        case SimulatedDeviceType::None: break;
        case SimulatedDeviceType::iPhoneX: return upright(0.04187192f, 0.9039409f);
        case SimulatedDeviceType::iPhoneXsMax: return upright(0.03794643f, 0.9129464f);
        case SimulatedDeviceType::Pixel3XL: return upright(0.0f, 0.9422297f);
        case SimulatedDeviceType::Notchless: return upright(0.0f, 1.0f);
    }
    return Stage::Of(engine)->screen.SafeArea();
}

Vector2 UISafeAreaUtils::HorizontalOffset(const Engine& engine) {
    const Rect area = GetSafeArea(engine);
    return {ScreenSize(engine).x - area.XMax(), area.x};
}

Vector2 UISafeAreaUtils::VerticalOffset(const Engine& engine) {
    const Rect area = GetSafeArea(engine);
    return {ScreenSize(engine).y - area.YMax(), area.y};
}

float UISafeAreaUtils::GetNormalizedHeight(const Engine& engine) {
    return GetSafeArea(engine).height / ScreenSize(engine).y;
}

void UISafeArea::Refresh() {
    const Rect area = UISafeAreaUtils::GetSafeArea(GetEngine());
    if (area == lastSafeArea) return;
    lastSafeArea = area;

    const Vector2 across = UISafeAreaUtils::HorizontalOffset(GetEngine());
    const Vector2 upright = UISafeAreaUtils::VerticalOffset(GetEngine());
    Vector2 min = GetRect().OffsetMin(), max = GetRect().OffsetMax();
    // `inwards` is the sign that points to the element's middle. With an inset of 130 and a `most`
    // of 100, the top edge changes by -100, or by +100 if reversed.
    const auto move = [](const Side& side, float& edge, float inset, float inwards) {
        if (side.enabled) edge = std::min(inset, side.most) * (side.reverse ? -inwards : inwards);
    };
    move(top, max.y, upright.x, -1.0f);
    move(bottom, min.y, upright.y, 1.0f);
    move(right, max.x, across.x, -1.0f);
    move(left, min.x, across.y, 1.0f);
    GetRect().SetOffsets(min, max);
}
