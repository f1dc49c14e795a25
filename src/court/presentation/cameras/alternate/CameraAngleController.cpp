/*
 * Runs a proportional-integral controller on the shot's vertical aim. Each update measures the
 * higher of two points at the opponent's end as a fraction of the screen height, and its error
 * from the wanted height moves the aim away from 0.5.
 */
#include "court/presentation/cameras/alternate/CameraAngleController.h"

namespace Gameplay {

using Platform::Mathf::Clamp;

void CameraAngleController::ResetAngle() {
    errorSum = 0.0f;
    rallyCamera->groupAim.screenY = 0.5f;
}

void CameraAngleController::CameraUpdate() {
    if (!controllerEnabled) return;
    constexpr float LargestSum = 0.3f;
    const float pixels = mainCamera->PixelRect().height;
    const auto height = [&](const Platform::SceneObject& place) {
        return mainCamera->WorldToScreenPoint(place.transform.Position()).y / pixels;
    };
    const float tooHigh =
        std::max(height(*opponentCenterCourtUp), height(*opponentHead)) - (screenHeight + screenHeightOffset);
    // Without this limit, a lasting error would build up a sum that takes many updates to undo.
    errorSum = Clamp(errorSum + integrativeMultiplier * tooHigh, -LargestSum, LargestSum);
    rallyCamera->groupAim.screenY =
        Clamp(0.5f + errorSum + proportionalMultiplier * tooHigh, screenYLowerBound, screenYUpperBound);
}

}  // namespace Gameplay
