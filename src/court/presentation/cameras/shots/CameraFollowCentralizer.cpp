/*
 * Corrects the camera in the aim stage in two steps, first its position and then its heading. Both
 * steps work on ground positions, so the camera's height doesn't change.
 */
#include "court/presentation/cameras/shots/CameraFollowCentralizer.h"

namespace Gameplay {

using Platform::Vector3;

namespace {

constexpr Vector3 OnGround(Vector3 point) { return {point.x, 0.0f, point.z}; }

}  // namespace

void CameraFollowCentralizer::OnCameraStage(Platform::CameraStage stage, Platform::CameraState& state, float) {
    if (stage != Platform::CameraStage::Aim || !follow || !lookAtFocus) return;
    const Vector3 focus = OnGround(lookAtFocus->transform.Position());
    const Vector3 target = OnGround(follow->transform.Position());
    const Vector3 eye = OnGround(state.FinalPosition());
    // The correction is the new place minus the old one, and the distance to the focus stays the
    // same.
    state.positionCorrection += focus + (target - focus).Normalized() * Distance(focus, eye) - eye;

    // Turn the camera towards the followed object, but keep its pitch.
    const Vector3 ahead = state.FinalOrientation() * Vector3::Forward;
    // FinalPosition() now includes the correction above, so the heading has to be calculated after
    // it.
    const Vector3 toTarget = target - OnGround(state.FinalPosition());
    const float turn = SignedAngle(OnGround(ahead), toTarget, Vector3::Up);
    const Vector3 turned = Platform::Quaternion::AngleAxis(turn, Vector3::Up) * OnGround(ahead);
    state.orientation = Platform::Quaternion::LookRotation({turned.x, ahead.y, turned.z});
}

}  // namespace Gameplay
