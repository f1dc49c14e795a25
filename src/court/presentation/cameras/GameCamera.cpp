#include "court/presentation/cameras/GameCamera.h"

#include <stdexcept>

namespace Gameplay {

void GameCamera::StartTracking(Platform::SceneObject& target) {
    if (!disableTracking) CameraRig::StartTracking(target);
}

void GameCamera::SetOpponentTransform(Platform::SceneObject& opponent) {
    framingCamera->AddOpponentToTargetGroup(opponent);
    rallyCamera->AddOpponentToTargetGroup(opponent);
}

void GameCamera::SetPlayerTransform(Platform::SceneObject& player) {
    for (const auto& camera : {framingCamera, rallyCamera, servingCamera}) camera->AddPlayerToTargetGroup(player);
    playerInView->SetPlayer(player);
}

void GameCamera::SetAngleControllerScreenHeightOffset(float) {
    throw std::logic_error("The game camera has no angle controller");
}

void GameCamera::Setup(CourtSide courtSide, HalfCourtSide halfCourtSide) {
    rallyCamera->SetupTargetGroup(Object());
    servingCamera->SetupTargetGroup(Object());
    CreateFramingCamera();
    AddCourt(courtSide, halfCourtSide);
}

void GameCamera::SetAttributes(const IRuntimeConfigurationUtil& configuration) {
    Platform::CameraShot& shot = rallyCamera->Shot();
    shot.followOffset = {0.0f, configuration.TransposerY, configuration.TransposerZ};
    shot.groupAim.framingSize = configuration.FrameSize;
    shot.groupAim.maximumDistance = configuration.MaxCameraDistance;
    shot.groupAim.minimumDistance = configuration.MinCameraDistance;
    shot.groupAim.screenY = configuration.ScreenY;
}

}  // namespace Gameplay
