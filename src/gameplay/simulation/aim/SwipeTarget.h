#pragma once

#include "platform/math/Vector3.h"

namespace Gameplay {

// A swipe, projected onto the court.
struct CourtSwipe {
    Platform::Vector3 direction;
    float length = 0.0f;  // converted to pixels on a typical phone
};

// Returns the point on the ground that a swipe aims at. The longer the swipe, the farther behind the net this point is.
Platform::Vector3 TargetOfSwipe(const CourtSwipe& swipe, Platform::Vector3 strokePoint, bool serving);
// The inverse of TargetOfSwipe: returns the swipe that aims at this target behind the net.
CourtSwipe SwipeTowards(Platform::Vector3 target, Platform::Vector3 strokePoint, bool serving);

}  // namespace Gameplay
