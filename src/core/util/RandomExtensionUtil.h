#pragma once

#include "platform/math/Vector2.h"
#include "platform/random/SeededRandom.h"

// Random numbers that must be the same on client and server. So don't change how many numbers are drawn, their order,
// or the arithmetic.
namespace Utils::RandomExtensionUtil {

// Returns a point in the unit circle; points near the centre are more likely. Draws two numbers.
Platform::Vector2 InsideUnitCircle(Platform::SeededRandom& generator);
// Returns a number from min to max, including both limits. Draws one number.
float Range(Platform::SeededRandom& generator, float min, float max);

}  // namespace Utils::RandomExtensionUtil
