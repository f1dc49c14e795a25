#pragma once

#include <cstdint>

namespace Platform {
class SeededRandom;
}

// Functions of a normal distribution with mean 0, for tuning how far strokes miss their targets.
namespace Gameplay::AimUtil {

float GetErrorWithStdDev(float standardDeviation, Platform::SeededRandom& random);
// Returns the probability that a player stops a moving cursor within the valid space. A greater `k` or `validSpace`
// increases the probability, and a faster cursor reduces it.
float GetChance(float k, float validSpace, float cursorSpeed);
float ERF(float x);
float CDF(float standardDeviation, float x);
// Returns the x at which the cumulative distribution function reaches expectedValue, with a tolerance of 0.01. Gives up
// after maxDepth steps.
float GetXForCDF(float standardDeviation, float expectedValue, int32_t maxDepth);

}  // namespace Gameplay::AimUtil
