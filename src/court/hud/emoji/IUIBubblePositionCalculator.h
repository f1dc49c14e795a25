#pragma once

#include "platform/math/Vector2.h"

// Calculates the position and size of a bubble that shows a player's emoji or phrase. Positions are in canvas units.
class IUIBubblePositionCalculator {
public:
    virtual ~IUIBubblePositionCalculator() = default;
    virtual Platform::Vector2 CalculateBubblePosition() const = 0;
    virtual float CalculateBubbleScale() const = 0;
    virtual void SetReferenceResolution(Platform::Vector2 resolution) = 0;
};
