/*
 * Creates the two target groups of a shot and fills them with the same opponent and court points.
 * The shot itself looks at the first group, while its centralizer looks at the second. The local
 * player goes only into the first.
 */
#include "court/presentation/cameras/shots/VirtualCameraTargetGroup.h"

namespace Gameplay {

// Call this once, before anything is added. Another call would create a second pair of children
// and redirect the shot to them.
void VirtualCameraTargetGroup::Setup(Platform::SceneObject& parent) {
    Platform::SceneObject& whole = parent.CreateChild(Object().name + "_whole_target_group");
    wholeGroup = &whole.Add<WholeCourtInterestTargetGroup>();
    Object().Get<Platform::CameraShot>()->lookAt = &whole;
    Platform::SceneObject& opposing = parent.CreateChild(Object().name + "_opposing_target_group");
    opposingGroup = &opposing.Add<OppositeCourtInterestTargetGroup>();
    Object().Get<CameraFollowCentralizer>()->SetLookAt(opposing);
}

void VirtualCameraTargetGroup::AddOpponent(Platform::SceneObject& opponent) {
    wholeGroup->SetOpponentTransform(opponent);
    opposingGroup->SetOpponentTransform(opponent);
}

void VirtualCameraTargetGroup::AddCourtInterestPoints(const CourtInterestPointsHolder& points) {
    wholeGroup->SetCourtInterestPoints(points);
    opposingGroup->SetCourtInterestPoints(points);
}

}  // namespace Gameplay
