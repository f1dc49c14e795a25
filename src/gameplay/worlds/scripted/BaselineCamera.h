#pragma once

#include "gameplay/simulation/aim/IScreenProjection.h"
#include "gameplay/simulation/court/CourtSideRules.h"

namespace Gameplay {

// A fixed camera behind a baseline, for worlds that aren't shown on a screen. The camera sees the whole court, and the
// horizon is above the upper edge of the picture.
class BaselineCamera final : public IScreenProjection {
public:
    BaselineCamera(HalfCourtSide side, Platform::Vector2 screenSize);

    Platform::Vector2 WorldToScreenPoint(Platform::Vector3 point) const override;
    Platform::Ray ScreenPointToRay(Platform::Vector2 point) const override;

private:
    Platform::Vector2 center;  // the centre of the screen, in pixels
    float scale;               // converts the slope of a ray to pixels
    Platform::Vector3 position, right, up, forward;
};

}  // namespace Gameplay
