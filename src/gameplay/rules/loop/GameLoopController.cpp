#include "gameplay/rules/loop/GameLoopController.h"

#include "platform/scene/SceneObject.h"

namespace Gameplay {

void GameLoopPostCameraController::OnCreated() { Object().SetActive(false); }

void GameLoopPostCameraController::OnLateFrame() {
    if (!lateUpdatePostCameraSystems) return;
    lateUpdatePostCameraSystems->Cleanup();
    lateUpdatePostCameraSystems->Execute();
}

void GameLoopController::Start() {
    if (GameLoopPostCamera) GameLoopPostCamera->Object().SetActive(true);
    IGameLoopController::Start();
}

void GameLoopController::Stop() {
    if (GameLoopPostCamera) GameLoopPostCamera->Object().SetActive(false);
    IGameLoopController::Stop();
}

void GameLoopController::OnDestroyed() {
    if (!GameLoopPostCamera) return;
    // Its systems look into the world that ends with this loop.
    GameLoopPostCamera->ConstructLoop(nullptr);
    GameLoopPostCamera->Object().Destroy();
}

}  // namespace Gameplay
