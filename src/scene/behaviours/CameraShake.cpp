#include "scene/behaviours/CameraShake.h"

#include <cmath>

#include "platform/loop/Engine.h"
#include "platform/random/UniformRandom.h"

using namespace Platform;

namespace {

// Returns a random point in a ball with radius 1. All points are equally likely.
Vector3 InsideUnitSphere(UniformRandom random) {
    const float height = random.Range(-1.0f, 1.0f), angle = random.Range(0.0f, 2.0f * Mathf::Pi);
    const float ring = std::sqrt(1.0f - height * height);
    return Vector3{ring * std::cos(angle), height, ring * std::sin(angle)} * std::cbrt(random.Value());
}

}  // namespace

void CameraShake::OnFrame() {
    Vector3& position = Object().transform.localPosition;
    position = originalPos;
    if (shakeDuration > 0.0f) {
        position += InsideUnitSphere(UniformRandom(GetEngine().random)) * shakeAmount;
        shakeDuration -= GetEngine().time.deltaTime * decreaseFactor;
    }
}
