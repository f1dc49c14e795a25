#include "app/scenes/PracticeManager.h"

#include "court/match/PresentationParts.h"

namespace Marrowvale {

void PracticeManager::Begin() {
    practice.emplace(GetEngine(), Device(), WithOptions(Gameplay::PracticeMatchParts()));
    StartTrial();
    Device().EndLoading();
}

void PracticeManager::StartTrial() {
    world = practice->Worlds.CreatePracticeTimeTrial([this] { StartRoutine(BeginAgain()); });
    Device().Wireframe.PresentViewController(Gameplay::PracticeScreenOf(world.Contexts()));
    world.Start();
}

Platform::Task<> PracticeManager::BeginAgain() {
    // Wait for the next frame before destroying the old match world, because it might still be in the middle of a step.
    co_await GetEngine().NextFrame();
    if (world.GameLoop()) world.GameLoop()->Object().DestroyNow();
    StartTrial();
}

void PracticeManager::OnDestroyed() {
    if (world.GameLoop()) world.GameLoop()->Object().DestroyNow();
}

}  // namespace Marrowvale
