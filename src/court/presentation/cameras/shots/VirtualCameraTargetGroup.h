#pragma once

#include "court/presentation/cameras/shots/CameraFollowCentralizer.h"
#include "court/presentation/cameras/shots/CourtTargetGroups.h"

namespace Gameplay {

// Manages two groups of objects for the camera shot on the same object: the objects that the shot keeps in view, and
// the objects around which the camera rotates.
class VirtualCameraTargetGroup final : public Platform::Behaviour {
public:
    // Creates the two target groups as children of `parent`, and makes the camera shot look at them.
    void Setup(Platform::SceneObject& parent);

    void AddPlayer(Platform::SceneObject& player) { wholeGroup->SetLocalPlayer(player); }
    void AddOpponent(Platform::SceneObject& opponent);
    void AddCourtInterestPoints(const CourtInterestPointsHolder& points);

    WholeCourtInterestTargetGroup& WholeGroup() const { return *wholeGroup; }

private:
    Platform::Ref<WholeCourtInterestTargetGroup> wholeGroup;
    Platform::Ref<OppositeCourtInterestTargetGroup> opposingGroup;
};

}  // namespace Gameplay
