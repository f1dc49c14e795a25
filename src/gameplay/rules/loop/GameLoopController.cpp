#include "gameplay/rules/loop/GameLoopController.h"

#include "ecs/generated/components/core.h"
#include "gameplay/rules/clocks/EntityClockSystems.h"
#include "gameplay/simulation/inputs/ECSInputCleanupSystem.h"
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

void GameLoopController::OnFixedStep() {
    try {
        FixedStep();
    } catch (...) {
        DiscardAbortedStep();
        throw;
    }
}

// Removes everything that an aborted step left behind. Otherwise, the next step would apply the same inputs and the
// same state from the match server again, and fail in the same way.
void GameLoopController::DiscardAbortedStep() const {
    Contexts& world = GetContexts();
    for (RemoteStateEntity* state : world.remoteState().GetGroup(RemoteStateMatcher::ECSProcessed)) state->Destroy();
    for (GameEntity* entity : world.game().GetGroup(GameMatcher::ECSFastForward)) entity->RemoveECSFastForward();
    ECSInputCleanupSystem(world.input()).Execute();
    ECSDisableClockableSystem(world.game(), world.gameState()).Execute();
}

void GameLoopController::OnDestroyed() {
    if (!GameLoopPostCamera) return;
    // Destroy the systems now, because they refer to the match world, which is destroyed together with this loop.
    GameLoopPostCamera->ConstructLoop(nullptr);
    GameLoopPostCamera->Object().Destroy();
}

}  // namespace Gameplay
