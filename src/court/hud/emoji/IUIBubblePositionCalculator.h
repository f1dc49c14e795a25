#pragma once

#include "platform/math/Vector2.h"

// Tells where a player's bubble stands, in units of the canvas, and how large it is.
class IUIBubblePositionCalculator {
public:
    virtual ~IUIBubblePositionCalculator() = default;
    virtual Platform::Vector2 CalculateBubblePosition() const = 0;
    virtual float CalculateBubbleScale() const = 0;
    virtual void SetReferenceResolution(Platform::Vector2 resolution) = 0;
};
