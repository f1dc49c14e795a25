/*
 * Runs the systems of a match world in steps, frames and late frames, with the log enrichers in
 * effect during each run. Start and Stop switch the scene object first and then call the optional
 * callback.
 */
#include "gameplay/rules/loop/IGameLoopController.h"

#include "platform/scene/SceneObject.h"

namespace Gameplay {

void IGameLoopController::ConstructLoop(std::unique_ptr<Contexts> newContexts, std::unique_ptr<Feature> newFixed,
                                        std::unique_ptr<Feature> newUpdate, std::unique_ptr<Feature> newLateUpdate) {
    // Replace the systems before the world, so that the old systems are destroyed while the world
    // they refer to still exists.
    fixedSystems = std::move(newFixed);
    updateSystems = std::move(newUpdate);
    lateUpdateSystems = std::move(newLateUpdate);
    contexts = std::move(newContexts);
}

void IGameLoopController::Start() {
    Object().SetActive(true);
    if (onStart) onStart();
}

void IGameLoopController::Stop() {
    Object().SetActive(false);
    if (onStop) onStop();
}

void IGameLoopController::FixedStep() {
    const LogScope scope(logEnrichers);
    contexts->RecycleDestroyed();
    // Cleaning up first keeps the results of a step available until the next step begins. Frame
    // cleans up after executing instead.
    fixedSystems->Cleanup();
    fixedSystems->Execute();
}

void IGameLoopController::Frame() {
    if (!updateSystems) return;
    const LogScope scope(logEnrichers);
    updateSystems->Execute();
    updateSystems->Cleanup();
}

void IGameLoopController::LateFrame() {
    if (!lateUpdateSystems) return;
    const LogScope scope(logEnrichers);
    lateUpdateSystems->Cleanup();
    lateUpdateSystems->Execute();
}

}  // namespace Gameplay
