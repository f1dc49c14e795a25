#pragma once

#include "platform/math/Vector2.h"
#include "platform/random/SeededRandom.h"

// Functions for random numbers that must be the same on client and server. So don't change the calculations, or how
// many numbers each function takes from the generator.
namespace Utils::RandomExtensionUtil {

// Returns a random point in the unit circle. Points near the centre are more likely. Takes two numbers from the
// generator.
Platform::Vector2 InsideUnitCircle(Platform::SeededRandom& generator);
// Returns a random number from min to max, including both. Takes one number from the generator.
float Range(Platform::SeededRandom& generator, float min, float max);

}  // namespace Utils::RandomExtensionUtil
