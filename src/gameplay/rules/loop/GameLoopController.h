#pragma once

#include "gameplay/rules/loop/IGameLoopController.h"

namespace Gameplay {

// After all other late updates of a frame, runs the systems that need the camera's final position.
class GameLoopPostCameraController final : public Platform::Behaviour {
public:
    void ConstructLoop(std::unique_ptr<Feature> systems) { lateUpdatePostCameraSystems = std::move(systems); }

    void OnCreated() override;
    void OnLateFrame() override;
    int Order() const override { return 1000; }

private:
    std::unique_ptr<Feature> lateUpdatePostCameraSystems;
};

// The game loop of a client's world. An exception aborts only the current step, and the match continues with the next
// step.
class GameLoopController final : public IGameLoopController {
public:
    // Runs the systems that need the camera's final position. Started, stopped and destroyed together with this loop.
    Platform::Ref<GameLoopPostCameraController> GameLoopPostCamera;

    void Start() override;
    void Stop() override;

    void OnFixedStep() override;
    void OnFrame() override { Frame(); }
    void OnLateFrame() override { LateFrame(); }
    void OnDestroyed() override;

private:
    void DiscardAbortedStep() const;
};

}  // namespace Gameplay
