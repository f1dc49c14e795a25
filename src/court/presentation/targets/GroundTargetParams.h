#pragma once

#include <vector>

#include "ecs/components/PracticeTypes.h"
#include "platform/math/Color.h"
#include "platform/math/Vector2.h"
#include "platform/math/Vector3.h"
#include "platform/math/Vector4.h"

namespace Gameplay {

// The place and look of a rectangular target on the ball machine's half of the court.
//
// The constructor takes positions as a fraction of that half: x goes from the left sideline (0) to the right one (1), y
// from the net (0) to the baseline (1). Values outside this range are beyond the lines.
struct GroundTargetParams {
    // The sides of the rectangle that have a border. Combine them as bits. Left has the smaller x, and Bottom is closer
    // to the net.
    enum GroundBorder : int32_t { None = 0, Left = 1, Bottom = 2, Right = 4, Top = 8 };
    enum class PointsSizeCategory : int32_t { Hidden, SmallSize, MidSize, BigSize, BiggerSize };
    struct ColorScheme {
        Platform::Color BorderColor, NormalColor, HitColor, HitBorderColor, TextColor, ShadowColor, OutlineColor;
        bool EnableShadow = false;
        bool EnableOutline = false;
    };

    static constexpr Platform::Vector2 StrokeArea{8.23f, 11.89f};  // the size of the ball machine's half, in metres

    GroundTargetParams(int32_t points, Platform::Vector2 minPosition, Platform::Vector2 maxPosition, int32_t borderMask,
                       const ColorScheme& colors, PointsSizeCategory pointsSizeCategory, GroundTargetType targetType,
                       std::vector<GroundTargetParams> extraTargets = {}, bool enableTapTutorial = true);

    static float GetBorderValue(int32_t borderMask, GroundBorder side) {
        return (borderMask & side) == side ? 1.0f : 0.0f;
    }
    static float GetPointsTextScale(PointsSizeCategory category);

    ColorScheme Colors;
    bool EnableTapTutorial;
    Platform::Vector3 Position;  // the centre, in world space
    int32_t Points;
    Platform::Vector2 Scale;                       // the size in metres, along x and z
    Platform::Vector4 BorderMask;                  // 1 for each side that has a border: left, bottom, right, top
    std::vector<GroundTargetParams> ExtraTargets;  // more rectangles that belong to this target
    float PointsScale;                             // the scale of the text that shows the points
    GroundTargetType Target;
};

}  // namespace Gameplay
