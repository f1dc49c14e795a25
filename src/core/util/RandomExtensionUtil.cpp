#include "core/util/RandomExtensionUtil.h"

#include <cmath>

#include "platform/math/Mathf.h"

namespace Utils::RandomExtensionUtil {

Platform::Vector2 InsideUnitCircle(Platform::SeededRandom& generator) {
    const float angle = static_cast<float>(generator.NextDouble()) * Platform::Mathf::Pi * 2.0f;
    const float radius = static_cast<float>(generator.NextDouble());
    return {std::cos(angle) * radius, std::sin(angle) * radius};
}

float Range(Platform::SeededRandom& generator, float min, float max) {
    const float t = static_cast<float>(generator.NextDouble());
    return t * min + (1.0f - t) * max;
}

}  // namespace Utils::RandomExtensionUtil
