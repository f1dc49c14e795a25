#include "court/presentation/cameras/DebugGameplayCamera.h"

#include "court/presentation/CourtTemplates.h"

namespace Gameplay {

void DebugGameplayCamera::OnCreated() {
    rig = &CourtTemplates(GetEngine()).Get("GameplayCamera").Create<GameCamera>(Object());
    rig->SetInterestPointsFactory(court);
    rig->SetAttributes(IRuntimeConfigurationUtil());
    const bool isOnPositiveHalf = player->transform.Position().z >= 0.0f;
    rig->Setup(CourtSide::DeuceCourt, isOnPositiveHalf ? HalfCourtSide::Positive : HalfCourtSide::Negative);
    rig->SetPlayerTransform(*player);
    rig->SetOpponentTransform(*opponent);
    OnFrame();
}

void DebugGameplayCamera::OnFrame() {
    rig->SetMode(isServing ? CameraMode::ServingCamera : CameraMode::RallyCamera);
    const Platform::Vector3 place = player->transform.Position();
    rig->SetFollow(place);
    rig->SetLookAt({place.x, 0.0f, -place.z});
}

}  // namespace Gameplay
