#pragma once

#include "platform/math/Vector2.h"
#include "stage/ui/layout/RectTransform.h"

namespace Marrowvale {

// Returns the centre of an element. When the player gets coins or gems from the element, they visibly fly from this
// point to the wallet.
inline Platform::Vector2 FlyOrigin(const Platform::RectTransform& source) {
    const auto corners = source.WorldCorners();
    const Platform::Vector3 middle = (corners[0] + corners[2]) * 0.5f;
    return {middle.x, middle.y};
}

}  // namespace Marrowvale
