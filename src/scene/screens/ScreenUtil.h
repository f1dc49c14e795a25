#pragma once

#include "stage/Stage.h"

namespace Utils {

// Returns the display's dots per inch, as the mean of both directions.
inline float GetScreenDpi(const Platform::Engine& engine) {
    const auto* stage = Platform::Stage::Of(engine);
    return stage ? stage->screen.Dpi() : Platform::Screen::UsualDpi;
}

// These functions convert shares of the screen's size to pixels, and pixels to shares.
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

// Returns where a point in the world, as seen by the camera `from`, would be in the part of the screen that the camera
// `to` uses. The result's z is the distance from the camera `from`.
inline Platform::Vector3 CameraViewportToCameraScreenPoint(const Platform::Camera& from, const Platform::Camera& to,
                                                           Platform::Vector3 target) {
    const Platform::Vector3 point = from.WorldToScreenPoint(target);
    const Platform::Rect source = from.PixelRect(), place = to.PixelRect();
    return {place.x + (point.x - source.x) / source.width * place.width,
            place.y + (point.y - source.y) / source.height * place.height, point.z};
}

}  // namespace Utils
