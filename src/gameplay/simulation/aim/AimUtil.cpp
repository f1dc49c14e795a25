#include "gameplay/simulation/aim/AimUtil.h"

#include <cmath>

#include "core/util/RandomExtensionUtil.h"

namespace Gameplay::AimUtil {

float GetErrorWithStdDev(float standardDeviation, Platform::SeededRandom& random) {
    return std::sqrt(-2.0f * std::log(Utils::RandomExtensionUtil::Range(random, 0.01f, 1.0f))) * 0.8171f *
           standardDeviation;
}

float GetChance(float k, float validSpace, float cursorSpeed) { return ERF(k * validSpace / cursorSpeed); }

// Approximates the error function, with formula 7.1.26 from Abramowitz and Stegun, "Handbook of Mathematical
// Functions".
float ERF(float x) {
    if (x < 0.0f) return -ERF(-x);
    const float t = 1.0f / (1.0f + 0.3275911f * x);
    const float polynomial =
        t * (0.2548296f + t * (-0.28449672f + t * (1.4214138f + t * (-1.453152f + t * 1.0614054f))));
    return 1.0f - polynomial * std::exp(-x * x);
}

float CDF(float standardDeviation, float x) { return (ERF(x / (standardDeviation * 1.4142135f)) + 1.0f) * 0.5f; }

float GetXForCDF(float standardDeviation, float expectedValue, int32_t maxDepth) {
    float x = 0.0f;
    for (int32_t i = 0; i < maxDepth; ++i) {
        const float missing = expectedValue - CDF(standardDeviation, x);
        if (std::abs(missing) <= 0.01f) break;
        x += (missing < 0.0f ? -standardDeviation : standardDeviation) / static_cast<float>(i + 1);
    }
    return x;
}

}  // namespace Gameplay::AimUtil
