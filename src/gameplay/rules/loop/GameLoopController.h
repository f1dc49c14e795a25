#pragma once

#include "gameplay/rules/loop/IGameLoopController.h"

namespace Gameplay {

// Runs what must see the camera where it stands in this frame, behind everything else that moves late.
class GameLoopPostCameraController final : public Platform::Behaviour {
public:
    void ConstructLoop(std::unique_ptr<Feature> systems) { lateUpdatePostCameraSystems = std::move(systems); }

    void OnCreated() override;
    void OnLateFrame() override;
    int Order() const override { return 1000; }

private:
    std::unique_ptr<Feature> lateUpdatePostCameraSystems;
};

// The loop of a client's world. An exception ends the step in which it was thrown, and all that this step had to do;
// the match goes on.
class GameLoopController final : public IGameLoopController {
public:
    // Starts, stops and ends with the loop.
    Platform::Ref<GameLoopPostCameraController> GameLoopPostCamera;

    void Start() override;
    void Stop() override;

    void OnFixedStep() override;
    void OnFrame() override { Frame(); }
    void OnLateFrame() override { LateFrame(); }
    void OnDestroyed() override;

private:
    void ForgetStep() const;
};

}  // namespace Gameplay
