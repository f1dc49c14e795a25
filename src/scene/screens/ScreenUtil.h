#pragma once

#include "stage/Stage.h"

namespace Utils {

// Returns the display's dots per inch, as the average of its horizontal and vertical resolution.
inline float GetScreenDpi(const Platform::Engine& engine) {
    const auto* stage = Platform::Stage::Of(engine);
    return stage ? stage->screen.Dpi() : Platform::Screen::UsualDpi;
}

// The next functions convert fractions of the screen's size to pixels, and pixels to fractions.
inline float GetRelativeScreenX(const Platform::Screen& screen, float rate) {
    return static_cast<float>(screen.Width()) * rate;
}
inline float GetRelativeScreenY(const Platform::Screen& screen, float rate) {
    return static_cast<float>(screen.Height()) * rate;
}
inline float GetRelativeXValue(const Platform::Screen& screen, float value) {
    return value / static_cast<float>(screen.Width());
}
inline float GetRelativeYValue(const Platform::Screen& screen, float value) {
    return value / static_cast<float>(screen.Height());
}

// Converts a point's position in the picture of the camera `from` to the corresponding position in the picture of the
// camera `to`, in pixels. The result's z is the point's distance from the camera `from`.
inline Platform::Vector3 CameraViewportToCameraScreenPoint(const Platform::Camera& from, const Platform::Camera& to,
                                                           Platform::Vector3 target) {
    const Platform::Vector3 point = from.WorldToScreenPoint(target);
    const Platform::Rect source = from.PixelRect(), place = to.PixelRect();
    return {place.x + (point.x - source.x) / source.width * place.width,
            place.y + (point.y - source.y) / source.height * place.height, point.z};
}

}  // namespace Utils
