#pragma once

#include "platform/math/Vector2.h"
#include "platform/random/SeededRandom.h"

// Draws that client and server take alike: the number and order of the draws count as much as the arithmetic.
namespace Utils::RandomExtensionUtil {

// A point of the unit disc, denser towards its centre. Two draws.
Platform::Vector2 InsideUnitCircle(Platform::SeededRandom& generator);
// Both limits can come out. One draw.
float Range(Platform::SeededRandom& generator, float min, float max);

}  // namespace Utils::RandomExtensionUtil
