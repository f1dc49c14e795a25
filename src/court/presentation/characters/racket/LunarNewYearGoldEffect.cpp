/*
 * Measures how fast an object moves and writes the result to a shader property in each frame.
 */
#include "court/presentation/characters/racket/LunarNewYearGoldEffect.h"

#include "platform/loop/Engine.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

namespace {

const Platform::ShaderProperty AnimGold("_AnimGold");

}  // namespace

void LunarNewYearGoldEffect::OnStart() { lastPosition = Object().transform.Position(); }

void LunarNewYearGoldEffect::OnFrame() {
    constexpr float Still = 1e-10f;
    const Platform::Vector3 position = Object().transform.Position();
    const float seconds = GetEngine().time.deltaTime;
    // The limit applies to the squared distance, so movements below 0.00001 units keep the
    // previous speed. A frame without elapsed time is skipped too, which avoids a division by
    // zero.
    if ((position - lastPosition).SqrMagnitude() >= Still && seconds > 0.0f) {
        transformSpeed = (position - lastPosition) / seconds;
        lastPosition = position;
    }
    const float share = Platform::Mathf::Clamp01(transformSpeed.Magnitude() / maxSpeed);
    // With the default fields, a speed of 2.5 gives a share of 0.5 and a value of 0.
    renderer->materials.at(0)->values.Set(AnimGold, minMax.x + (minMax.y - minMax.x) * share);
}

}  // namespace Gameplay
