#pragma once

#include "court/presentation/cameras/shots/CameraFollowCentralizer.h"
#include "court/presentation/cameras/shots/CourtTargetGroups.h"

namespace Gameplay {

// What the shot on its object frames and turns round.
class VirtualCameraTargetGroup final : public Platform::Behaviour {
public:
    // Makes both groups below the parent, and lets the shot look at them.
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
