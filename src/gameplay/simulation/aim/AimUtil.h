#pragma once

#include <cstdint>

namespace Platform {
class SeededRandom;
}

// Functions for tuning the random errors of strokes, which follow a normal distribution with mean 0.
namespace Gameplay::AimUtil {

float GetErrorWithStdDev(float standardDeviation, Platform::SeededRandom& random);
// Returns the probability that a player stops a moving cursor while it's in an area of size `validSpace`. A greater
// `validSpace` or tuning factor `k` increases the probability, and a greater `cursorSpeed` reduces it.
float GetChance(float k, float validSpace, float cursorSpeed);
float ERF(float x);
float CDF(float standardDeviation, float x);
// Returns the x at which the cumulative distribution function has expectedValue, with a tolerance of 0.01. If maxDepth
// steps aren't enough, returns the x that was reached.
float GetXForCDF(float standardDeviation, float expectedValue, int32_t maxDepth);

}  // namespace Gameplay::AimUtil
