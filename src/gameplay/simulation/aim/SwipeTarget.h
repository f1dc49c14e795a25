#pragma once

#include "platform/math/Vector3.h"

namespace Gameplay {

// A swipe as it lies on the court.
struct CourtSwipe {
    Platform::Vector3 direction;
    float length = 0.0f;  // in pixels of a common phone
};

// Where it aims: over the net along its direction, the longer the farther.
Platform::Vector3 TargetOfSwipe(const CourtSwipe& swipe, Platform::Vector3 strokePoint, bool serving);
// The swipe that aims at a place behind the net.
CourtSwipe SwipeTowards(Platform::Vector3 target, Platform::Vector3 strokePoint, bool serving);

}  // namespace Gameplay
