/*
 * Blending works on final views, with corrections included, and damping is exponential, so the
 * result doesn't depend on how the time is divided into frames.
 */
#include "stage/cameras/CameraState.h"

#include <cmath>

namespace Platform {

CameraState CameraState::Blend(const CameraState& from, const CameraState& to, float share) {
    // `up` and `aspect` aren't blended but come from `to`.
    CameraState state = to;
    state.position = Lerp(from.FinalPosition(), to.FinalPosition(), share);
    // The blended position already contains the corrections, so keeping them would apply them
    // twice.
    state.positionCorrection = {};
    state.orientation = Quaternion::Slerp(from.FinalOrientation(), to.FinalOrientation(), share);
    state.orientationCorrection = {};
    state.lens.fieldOfView = Mathf::Lerp(from.lens.fieldOfView, to.lens.fieldOfView, share);
    state.lens.nearClip = Mathf::Lerp(from.lens.nearClip, to.lens.nearClip, share);
    state.lens.farClip = Mathf::Lerp(from.lens.farClip, to.lens.farClip, share);
    return state;
}

float Damped(float distance, float dampSeconds, float delta) {
    constexpr float NearlyAll = -4.60517f;  // ln(0.01), so that 1 % of the distance remains after dampSeconds
    // With a dampSeconds of 2, a distance of 10 shrinks to 1 after one second and to 0.1 after
    // two.
    return dampSeconds > 0.0f ? distance * std::exp(NearlyAll * delta / dampSeconds) : 0.0f;
}

}  // namespace Platform
