#pragma once

#include "platform/math/Ray.h"
#include "platform/math/Vector2.h"

namespace Gameplay {

// Converts between points on the court and points on the screen. Screen points are in pixels from the lower left
// corner.
class IScreenProjection {
public:
    virtual ~IScreenProjection() = default;

    virtual Platform::Vector2 WorldToScreenPoint(Platform::Vector3 point) const = 0;
    virtual Platform::Ray ScreenPointToRay(Platform::Vector2 point) const = 0;
};

// Returns the point on the ground that the player sees at `screenPoint`. Returns the origin if there is no ground to
// see there, or if the ground is more than maxDistance away from the camera.
Platform::Vector3 GroundPoint(const IScreenProjection& camera, Platform::Vector2 screenPoint,
                              float maxDistance = std::numeric_limits<float>::infinity());

}  // namespace Gameplay
