/*
 * A shot can take its position from a curve through child objects, or its whole view from other
 * shots. The dolly acts in the Body stage, so that the shot then aims from the new position. The
 * mix acts in Finalize and replaces what the earlier stages produced.
 */
#include "stage/cameras/CameraDolly.h"

#include <cmath>

namespace Platform {

Vector3 CameraPath::At(float share) const {
    const auto& points = Object().Children();
    if (points.empty()) return Object().transform.Position();
    const auto last = static_cast<int>(points.size()) - 1;
    const int pieces = looped ? last + 1 : last;
    const float at = Mathf::Clamp01(share) * static_cast<float>(pieces);
    // With four children on an open path, a share of 0.5 gives 1.5, which is piece 1 at t = 0.5. A
    // share of 1 gives 3, which is limited to piece 2 at t = 1.
    const int piece = std::min(Mathf::FloorToInt(at), std::max(pieces - 1, 0));
    const auto point = [&](int index) {
        index = looped ? (index + last + 1) % (last + 1) : Mathf::Clamp(index, 0, last);
        return points[static_cast<size_t>(index)]->transform.Position();
    };
    const Vector3 a = point(piece - 1), b = point(piece), c = point(piece + 1), d = point(piece + 2);
    const float t = at - static_cast<float>(piece);
    return (b * 2.0f + (c - a) * t + (a * 2.0f - b * 5.0f + c * 4.0f - d) * (t * t) +
            (b * 3.0f - a - c * 3.0f + d) * (t * t * t)) *
           0.5f;
}

void CameraDolly::OnCameraStage(CameraStage stage, CameraState& state, float delta) {
    if (stage != CameraStage::Body || !path) return;
    // A position that is already beyond 1, for example from a clip, isn't pulled back.
    position = std::min(position + speed * delta, std::max(position, 1.0f));
    state.position = path->At(position);
}

bool CameraDolly::SetAnimated(std::string_view property, float value) {
    if (property != "position") return false;
    position = value;
    return true;
}

void CameraMix::OnCameraStage(CameraStage stage, CameraState& state, float delta) {
    if (stage != CameraStage::Finalize) return;
    float weights = 0.0f;
    for (const Part& part : parts) {
        if (!part.shot || part.weight <= 0.0f) continue;
        part.shot->UpdateState(state.aspect, delta);
        weights += part.weight;
        // Weights of 1, 1 and 2 blend with shares of 1/2 and then 2/4, so the parts count 25 %, 25
        // % and 50 %.
        state = weights == part.weight ? part.shot->State()
                                       : CameraState::Blend(state, part.shot->State(), part.weight / weights);
    }
}

}  // namespace Platform
