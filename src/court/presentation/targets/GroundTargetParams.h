#pragma once

#include <vector>

#include "ecs/components/PracticeTypes.h"
#include "platform/math/Color.h"
#include "platform/math/Vector2.h"
#include "platform/math/Vector3.h"
#include "platform/math/Vector4.h"

namespace Gameplay {

// A rectangle to aim at on the half of the ball machine, and how it looks.
//
// It is placed in shares of that half: x goes from the left sideline (0) to the right one (1), y from the net (0) to
// the baseline (1). What lies outside is beyond the lines.
struct GroundTargetParams {
    // Sides, which combine: Left has the smaller x, Bottom is towards the net.
    enum GroundBorder : int32_t { None = 0, Left = 1, Bottom = 2, Right = 4, Top = 8 };
    enum class PointsSizeCategory : int32_t { Hidden, SmallSize, MidSize, BigSize, BiggerSize };
    struct ColorScheme {
        Platform::Color BorderColor, NormalColor, HitColor, HitBorderColor, TextColor, ShadowColor, OutlineColor;
        bool EnableShadow = false;
        bool EnableOutline = false;
    };

    static constexpr Platform::Vector2 StrokeArea{8.23f, 11.89f};  // the half's size

    GroundTargetParams(int32_t points, Platform::Vector2 minPosition, Platform::Vector2 maxPosition, int32_t borderMask,
                       const ColorScheme& colors, PointsSizeCategory pointsSizeCategory, GroundTargetType targetType,
                       std::vector<GroundTargetParams> extraTargets = {}, bool enableTapTutorial = true);

    static float GetBorderValue(int32_t borderMask, GroundBorder side) {
        return (borderMask & side) == side ? 1.0f : 0.0f;
    }
    static float GetPointsTextScale(PointsSizeCategory category);

    ColorScheme Colors;
    bool EnableTapTutorial;
    Platform::Vector3 Position;  // the centre in the world
    int32_t Points;
    Platform::Vector2 Scale;                       // the size in metres, along x and z
    Platform::Vector4 BorderMask;                  // 1 for each side with a border: left, bottom, right, top
    std::vector<GroundTargetParams> ExtraTargets;  // further rectangles of the same target
    float PointsScale;                             // of the text
    GroundTargetType Target;
};

}  // namespace Gameplay
