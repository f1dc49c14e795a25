#pragma once

#include "court/presentation/cameras/shots/CourtTargetGroups.h"
#include "stage/cameras/CameraShot.h"

namespace Gameplay {

// Helps a different camera shot to keep the corners of the court in view. If a corner isn't visible in this shot,
// increases the corner's radius in the other shot's target group. The other shot then leaves more room for the corner.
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
