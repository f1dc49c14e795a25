/*
 * Adds a smoothed position correction to the camera in the finalize stage. While tracking, the
 * correction comes from the ball's place relative to the view; while relaxing, the last one fades
 * out along a curve, driven by the time that the caller sets. SetTrackingTarget() doesn't end
 * relaxing, so StartTracking() is needed as well.
 */
#include "court/presentation/cameras/shots/CameraWinnerBallFollow.h"

#include "court/presentation/cameras/shots/ViewFaces.h"
#include "platform/loop/Engine.h"

namespace Gameplay {

using Platform::Vector3;

void CameraWinnerBallFollow::StartTracking() {
    relaxing = false;
    lastFrameCorrection = {};
}

void CameraWinnerBallFollow::StartRelaxing() {
    relaxing = true;
    normalizedRelaxingTime = 0.0f;
    target = {};
    SetEnabled(true);
}

void CameraWinnerBallFollow::SetTrackingTarget(Platform::SceneObject& visual) {
    SetEnabled(true);
    target = &visual;
}

void CameraWinnerBallFollow::OnCameraStage(Platform::CameraStage stage, Platform::CameraState& state, float delta) {
    if (stage != Platform::CameraStage::Finalize) return;
    Vector3 wanted;
    if (relaxing) {
        // The last tracked correction isn't changed here, so it remains the fixed start of the
        // fade.
        wanted = Lerp(lastFrameCorrection, Vector3::Zero, relaxingDumpCurve.Evaluate(normalizedRelaxingTime));
    } else if (target) {
        wanted = lastFrameCorrection = Correction(state, target->transform.Position());
    }
    // Smooth the camera's movement. Otherwise, it would jerk when the ball bounces or comes back into view.
    constexpr float Seconds = 0.4f;
    for (float Vector3::* axis : {&Vector3::x, &Vector3::y, &Vector3::z}) {
        shown.*axis = wanted.*axis + Platform::Damped(shown.*axis - wanted.*axis, Seconds, delta);
    }
    state.positionCorrection += shown;
}

Vector3 CameraWinnerBallFollow::Correction(const Platform::CameraState& state, Vector3 ball) {
    const double now = GetEngine().time.time;
    const Vector3 eye = state.FinalPosition();
    const ViewFaces view(eye, state);
    if (!view.IsBelow(ball) && !view.IsSideways(ball)) {
        // Each frame with the ball in view restarts the clock, so the share below depends only on
        // the current absence.
        lastSeen = now;
        return {};
    }
    const Vector3 place{ball.x, 0.0f, ball.z};
    const float share = trackingDumpCurve.Evaluate(static_cast<float>(now - lastSeen));
    const float rise = heightCurve.Evaluate(((place - view.ClosestPointTo(place, ball)) * share).Magnitude());
    const Vector3 lift = Vector3::Up * (rise * share);
    // Rising changes what the camera sees, so the remaining shift is measured from the raised eye.
    const ViewFaces lifted(eye + lift, state);
    return (lift + place - lifted.ClosestPointTo(place, ball)) * share;
}

}  // namespace Gameplay
