#pragma once

#include <cstdint>

namespace Platform {
class SeededRandom;
}

// Normal distributions around 0, for tuning.
namespace Gameplay::AimUtil {

float GetErrorWithStdDev(float standardDeviation, Platform::SeededRandom& random);
// How likely a cursor that moves so fast is stopped within the space.
float GetChance(float k, float validSpace, float cursorSpeed);
float ERF(float x);
float CDF(float standardDeviation, float x);
// Where the distribution reaches the value, to 0.01.
float GetXForCDF(float standardDeviation, float expectedValue, int32_t maxDepth);

}  // namespace Gameplay::AimUtil
