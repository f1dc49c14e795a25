/*
 * Impulses are records in the stage's list. Each listener computes their displacement from the
 * current time in its shot's Noise stage, so nothing has to advance them between frames.
 */
#include "stage/cameras/CameraImpulse.h"

#include <cmath>

#include "platform/loop/Engine.h"
#include "stage/Stage.h"

namespace Platform {

Vector3 CameraImpulse::At(Vector3 place, double now) const {
    const float age = static_cast<float>(now - start) / seconds;
    if (age < 0.0f || age >= 1.0f || Distance(origin, place) > reach) return {};
    constexpr float Swings = 3.0f;
    // Halfway through, the cosine is -1 and the fade is 0.25, so the camera is displaced by a
    // quarter of `push` in the opposite direction.
    return push * (std::cos(age * Swings * 2.0f * Mathf::Pi) * (1.0f - age) * (1.0f - age));
}

void CameraImpulseSource::GenerateImpulseAt(Vector3 position, Vector3 velocity) {
    Stage* stage = Stage::Of(GetEngine());
    if (!stage) return;
    const double now = GetEngine().time.time;
    // Expired impulses stay in the list until the next one is generated. Until then, At returns
    // zero for them.
    std::erase_if(stage->impulses, [&](const CameraImpulse& impulse) { return now - impulse.start > impulse.seconds; });
    stage->impulses.push_back({position, velocity * amplitudeGain, reach, seconds, now});
}

void CameraImpulseListener::OnCameraStage(CameraStage stage, CameraState& state, float) {
    const Stage* heard = Stage::Of(GetEngine());
    if (stage != CameraStage::Noise || !heard) return;
    const Vector3 place = state.FinalPosition();
    for (const CameraImpulse& impulse : heard->impulses) {
        state.positionCorrection += impulse.At(place, GetEngine().time.time) * gain;
    }
}

}  // namespace Platform
