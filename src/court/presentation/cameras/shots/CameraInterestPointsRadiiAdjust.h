#pragma once

#include "court/presentation/cameras/shots/CourtTargetGroups.h"
#include "stage/cameras/CameraShot.h"

namespace Gameplay {

// Makes another camera shot keep the corners of the court in view. The farther a corner is outside this shot's picture,
// the larger its radius in the other shot's target group becomes, and the more room the other shot leaves for it.
class CameraInterestPointsRadiiAdjust final : public Platform::CameraExtension {
public:
    void SetFollow(bool follow) { shouldFollow = follow; }
    void SetTargetGroup(WholeCourtInterestTargetGroup& group) { targetCourtInterestGroup = &group; }

    void OnCameraStage(Platform::CameraStage stage, Platform::CameraState& state, float delta) override;

private:
    bool shouldFollow = false;
    Platform::Ref<WholeCourtInterestTargetGroup> targetCourtInterestGroup;
    float radiiLerp = 2.5f;      // fraction of the remaining change per second
    float radiiDistance = 1.7f;  // in metres, for a distance of half a picture
};

}  // namespace Gameplay
