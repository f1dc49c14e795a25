/*
 * Projects each court corner through the helper camera's lens in the aim stage, and moves the
 * corner's radius in the target group towards a value that grows with its distance from the
 * picture. A corner inside the picture has a wanted radius of 0, so its extra room shrinks again.
 */
#include "court/presentation/cameras/shots/CameraInterestPointsRadiiAdjust.h"

#include "core/util/RectExtensionUtil.h"
#include "platform/math/Matrix4x4.h"

namespace Gameplay {

using Platform::Matrix4x4;
using Platform::Vector3;

namespace {

// Returns how far a projected point is off-screen, in units of half the screen's size. Returns 0 if the point is on the
// screen.
float DistanceFromPicture(Vector3 seen) {
    const bool isInside = seen.x >= -1.0f && seen.x < 1.0f && seen.y >= -1.0f && seen.y < 1.0f;
    return isInside ? 0.0f : Utils::RectExtensionUtil::Distance({-1.0f, -1.0f, 2.0f, 2.0f}, {seen.x, seen.y});
}

}  // namespace

void CameraInterestPointsRadiiAdjust::OnCameraStage(Platform::CameraStage stage, Platform::CameraState& state,
                                                    float delta) {
    if (stage != Platform::CameraStage::Aim || !shouldFollow || !targetCourtInterestGroup) return;
    const Vector3 eye = state.FinalPosition(), ahead = state.FinalOrientation() * Vector3::Forward;
    const Matrix4x4 view = Matrix4x4::LookAt(eye, eye + ahead, state.up).Inverse();
    const Platform::CameraLens& lens = state.lens;
    const Matrix4x4 projection = Matrix4x4::Perspective(lens.fieldOfView, state.aspect, lens.nearClip, lens.farClip);
    // With a rate of 2.5, a frame of 0.02 s covers 5% of the remaining change. The clamp keeps
    // frames longer than 0.4 s from overshooting.
    const float share = Platform::Mathf::Clamp01(radiiLerp * delta);
    targetCourtInterestGroup->SetCourtTargetRadius([&](const Platform::TargetGroup::Member& corner) {
        // The callback also runs for corners without an object, which have no position to project.
        if (!corner.target) return corner.radius;
        const Vector3 place = view.MultiplyPoint(corner.target->transform.Position());
        // A corner at x = 1.5, y = 0 is 0.5 outside, which gives 0.5 * 1.7 = 0.85 metres.
        const float wanted = DistanceFromPicture(projection.MultiplyPoint(place)) * radiiDistance;
        return corner.radius + (wanted - corner.radius) * share;
    });
}

}  // namespace Gameplay
