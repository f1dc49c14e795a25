#include "court/presentation/characters/cinematic/ScreenComposer.h"

#include <cmath>

namespace Gameplay {

using Platform::Quaternion;
using Platform::Vector3;

void ScreenComposer::OnCameraStage(Platform::CameraStage stage, Platform::CameraState& state, float) {
    if (stage != Platform::CameraStage::Aim || !Shot() || !Shot()->lookAt) return;
    const Vector3 way = Shot()->lookAt->transform.Position() - state.position;
    const float half = std::tan(state.lens.fieldOfView * 0.5f * Platform::Mathf::Deg2Rad);
    // The direction from the camera to the place in the image where the target must appear.
    const Vector3 placed{(2.0f * screen.x - 1.0f) * half * state.aspect, (1.0f - 2.0f * screen.y) * half, 1.0f};
    state.orientation =
        Quaternion::LookRotation(way) * Quaternion::FromToRotation(placed.Normalized(), Vector3::Forward);
}

}  // namespace Gameplay
