/*
 * Moves the camera's own object towards a place behind the followed point, and copies the shifted
 * point to a second object in the late update. CameraUpdate() computes the shift that both steps
 * use, so it has to run first.
 */
#include "court/presentation/cameras/alternate/CameraFollowPositionController.h"

#include <cmath>

namespace Gameplay {

using namespace Platform::Mathf;
using Platform::Vector3;

Vector3 CameraFollowPositionController::AdjustedFollow() const {
    return cameraFollow->transform.Position() + Vector3::Right * currentCentralOffset;
}

float CameraFollowPositionController::Correction(Vector3 place, float side) {
    constexpr float LargestSum = 16.0f, LargestStep = 8.0f;
    // While updates are off, the sum stays as it is or as SetX() left it, and the proportional
    // part is dropped.
    if (!updatingPosition) return xErrorAccumulator;
    const float besideMiddle = mainCamera->WorldToScreenPoint(place).x / mainCamera->PixelRect().width - 0.5f;
    // `side` flips the sign because screen right is the opposite x direction when the camera looks
    // from the other half.
    xErrorAccumulator = Clamp(xErrorAccumulator - side * xControllerI * besideMiddle, -LargestSum, LargestSum);
    return xErrorAccumulator + Clamp(-side * xControllerP * besideMiddle, -LargestStep, LargestStep);
}

void CameraFollowPositionController::CameraUpdate() {
    constexpr float SideLine = 4.0f, Baseline = 12.0f;
    const Vector3 followed = cameraFollow->transform.Position();
    const float side = followed.z >= 0.0f ? 1.0f : -1.0f;
    // At x = 2, half of the way to the sideline, a maximum of 1 gives -0.5, so the view settles at
    // x = 1.5.
    const float offset = followingPlayer ? -Clamp(followed.x / SideLine, -1.0f, 1.0f) * offsetToMiddleMax : 0.0f;
    currentCentralOffset = Lerp(currentCentralOffset, offset, centralOffsetLerpSpeed);
    if (onlyAdjustingFollow) return;

    const Vector3 place = AdjustedFollow();
    const float depth = std::min(std::abs(place.z) / Baseline, 1.0f);
    const Vector3 behind{Correction(place, side), LerpUnclamped(atNetHeight, atEndCourtHeight, depth),
                         side * LerpUnclamped(atNetDepth, atEndCourtDepth, depth)};
    Platform::Transform& own = Object().transform;
    own.SetPosition(Lerp(own.Position(), place + fixedOffset + behind, lerpSpeed));
}

void CameraFollowPositionController::LateCameraUpdate() {
    adjustedCameraFollow->transform.SetPosition(AdjustedFollow());
}

}  // namespace Gameplay
