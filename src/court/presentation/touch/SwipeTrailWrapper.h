#pragma once

#include "court/presentation/touch/ISwipeTrail.h"
#include "platform/scene/Ref.h"

namespace Gameplay {

// What a player's swipe looks like.
struct SwipeTrailWrapper {
    Platform::Ref<ISwipeTrail> SwipeTrail;
    Platform::Ref<ISwipeTrailColor> SwipeTrailColor;
};

}  // namespace Gameplay
