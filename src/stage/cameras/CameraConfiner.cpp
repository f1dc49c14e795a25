#include "stage/cameras/CameraConfiner.h"

#include "platform/scene/SceneObject.h"

namespace Platform {

// Moves the camera into the box before the camera is aimed, and again at the end of the update, because aiming can move
// the camera, too.
void CameraConfiner::OnCameraStage(CameraStage stage, CameraState& state, float) {
    if ((stage != CameraStage::Body && stage != CameraStage::Finalize) || !volume) return;
    const Transform& box = volume->Object().transform;
    const Vector3 half = volume->Size() * 0.5f, center = volume->Center();
    const Vector3 place = box.ToLocal(state.FinalPosition()) - center;
    const Vector3 inside{Mathf::Clamp(place.x, -half.x, half.x), Mathf::Clamp(place.y, -half.y, half.y),
                         Mathf::Clamp(place.z, -half.z, half.z)};
    if (inside != place) state.positionCorrection += box.ToWorld(inside + center) - state.FinalPosition();
}

}  // namespace Platform
