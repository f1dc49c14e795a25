#pragma once

#include "gameplay/simulation/aim/IScreenProjection.h"
#include "gameplay/simulation/court/CourtSideRules.h"

namespace Gameplay {

// Stands still behind a baseline, for worlds that nobody looks at. It sees the whole court, and ground up to
// the upper edge of the screen.
class BaselineCamera final : public IScreenProjection {
public:
    BaselineCamera(HalfCourtSide side, Platform::Vector2 screenSize);

    Platform::Vector2 WorldToScreenPoint(Platform::Vector3 point) const override;
    Platform::Ray ScreenPointToRay(Platform::Vector2 point) const override;

private:
    Platform::Vector2 center;  // of the screen
    float scale;               // from the slope of a ray to pixels
    Platform::Vector3 position, right, up, forward;
};

}  // namespace Gameplay
