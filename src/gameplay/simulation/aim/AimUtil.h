#pragma once

#include <cstdint>

namespace Platform {
class SeededRandom;
}

// Functions of the normal distribution with mean 0, for tuning.
namespace Gameplay::AimUtil {

float GetErrorWithStdDev(float standardDeviation, Platform::SeededRandom& random);
// Returns the probability that a cursor with this speed is stopped within the valid space.
float GetChance(float k, float validSpace, float cursorSpeed);
float ERF(float x);
float CDF(float standardDeviation, float x);
// Returns the x at which the distribution function reaches expectedValue, to within 0.01. Gives up after maxDepth
// steps.
float GetXForCDF(float standardDeviation, float expectedValue, int32_t maxDepth);

}  // namespace Gameplay::AimUtil
