#include "stage/ui/drawing/CanvasScaler.h"

#include <algorithm>
#include <cmath>

namespace Platform {

float CanvasScaler::ScaleFactor(Vector2 screen) const {
    constexpr float WidestPhone = 9.0f / 16.0f;
    const float byWidth = screen.x / referenceSize.x, byHeight = screen.y / referenceSize.y;
    switch (match) {
        case Match::Phone: return std::min(screen.x, screen.y * WidestPhone) / referenceSize.x;
        case Match::WidthOrHeight: return std::pow(byWidth, 1.0f - heightWeight) * std::pow(byHeight, heightWeight);
        case Match::Expand: return std::min(byWidth, byHeight);
        case Match::Shrink: return std::max(byWidth, byHeight);
    }
    return 1.0f;
}

}  // namespace Platform
