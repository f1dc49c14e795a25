#pragma once

#include "court/presentation/cameras/shots/CourtTargetGroups.h"
#include "stage/cameras/CameraShot.h"

namespace Gameplay {

// Gives the court's corners more room in another shot, the further they lie outside of this one's picture.
class CameraInterestPointsRadiiAdjust final : public Platform::CameraExtension {
public:
    void SetFollow(bool follow) { shouldFollow = follow; }
    void SetTargetGroup(WholeCourtInterestTargetGroup& group) { targetCourtInterestGroup = &group; }

    void OnCameraStage(Platform::CameraStage stage, Platform::CameraState& state, float delta) override;

private:
    bool shouldFollow = false;
    Platform::Ref<WholeCourtInterestTargetGroup> targetCourtInterestGroup;
    float radiiLerp = 2.5f;      // shares of the way, in a second
    float radiiDistance = 1.7f;  // metres for half a picture
};

}  // namespace Gameplay
