#include "court/presentation/targets/GroundTargetParams.h"

#include <utility>

namespace Gameplay {

using Platform::Vector2;

GroundTargetParams::GroundTargetParams(int32_t points, Vector2 minPosition, Vector2 maxPosition, int32_t borderMask,
                                       const ColorScheme& colors, PointsSizeCategory pointsSizeCategory,
                                       GroundTargetType targetType, std::vector<GroundTargetParams> extraTargets,
                                       bool enableTapTutorial)
    : Colors(colors),
      EnableTapTutorial(enableTapTutorial),
      Points(points),
      BorderMask{GetBorderValue(borderMask, Left), GetBorderValue(borderMask, Bottom),
                 GetBorderValue(borderMask, Right), GetBorderValue(borderMask, Top)},
      ExtraTargets(std::move(extraTargets)),
      PointsScale(GetPointsTextScale(pointsSizeCategory)),
      Target(targetType) {
    constexpr float JustAboveGround = 0.001f;
    const float x = (minPosition.x - 0.5f) * StrokeArea.x, z = minPosition.y * StrokeArea.y;
    Scale = {(maxPosition.x - 0.5f) * StrokeArea.x - x, maxPosition.y * StrokeArea.y - z};
    Position = {x + Scale.x / 2.0f, JustAboveGround, z + Scale.y / 2.0f};
}

float GroundTargetParams::GetPointsTextScale(PointsSizeCategory category) {
    switch (category) {
        case PointsSizeCategory::Hidden: return 0.0f;
        case PointsSizeCategory::MidSize: return 1.2f;
        case PointsSizeCategory::BigSize: return 1.5f;
        case PointsSizeCategory::BiggerSize: return 2.0f;
        default: return 1.0f;
    }
}

}  // namespace Gameplay
