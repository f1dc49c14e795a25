#pragma once

#include "court/presentation/touch/ISwipeTrail.h"
#include "platform/scene/Ref.h"

namespace Gameplay {

// The line and the colours of a player's swipe.
struct SwipeTrailWrapper {
    Platform::Ref<ISwipeTrail> SwipeTrail;
    Platform::Ref<ISwipeTrailColor> SwipeTrailColor;
};

}  // namespace Gameplay
