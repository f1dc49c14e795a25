#pragma once

#include "court/presentation/cameras/shots/CourtTargetGroups.h"
#include "stage/cameras/CameraShot.h"

namespace Gameplay {

// Helps the rally camera to keep the corners of the court in view. This behaviour belongs to a helper camera whose
// picture is never shown. If a corner is outside that picture, the corner gets a larger radius in the rally camera's
// target group, so that the rally camera leaves more room for it.
class CameraInterestPointsRadiiAdjust final : public Platform::CameraExtension {
public:
    void SetFollow(bool follow) { shouldFollow = follow; }
    void SetTargetGroup(WholeCourtInterestTargetGroup& group) { targetCourtInterestGroup = &group; }

    void OnCameraStage(Platform::CameraStage stage, Platform::CameraState& state, float delta) override;

private:
    bool shouldFollow = false;
    Platform::Ref<WholeCourtInterestTargetGroup> targetCourtInterestGroup;
    float radiiLerp = 2.5f;      // fraction of the remaining change per second
    float radiiDistance = 1.7f;  // radius of a corner that is off-screen by half a screen, in metres
};

}  // namespace Gameplay
