#pragma once

#include "platform/math/Vector2.h"
#include "stage/ui/layout/RectTransform.h"

namespace Marrowvale {

// Returns the centre of an element, in world space. Coins and gems that the player gets from this element fly from
// there to the wallet.
inline Platform::Vector2 FlyOrigin(const Platform::RectTransform& source) {
    const auto corners = source.WorldCorners();
    const Platform::Vector3 middle = (corners[0] + corners[2]) * 0.5f;
    return {middle.x, middle.y};
}

}  // namespace Marrowvale
