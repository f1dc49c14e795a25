#pragma once

#include "app/scenes/DevelopmentPractice.h"
#include "app/scenes/DevelopmentScene.h"

namespace Marrowvale {

// A development scene with the time trial against the ball machine. The time trial starts again whenever it ends.
class PracticeManager final : public App::DevelopmentScene {
public:
    using DevelopmentScene::DevelopmentScene;

    const Server::GameMatch& World() const override { return world; }

    void OnDestroyed() override;

protected:
    void Begin() override;

private:
    void StartTrial();
    Platform::Task<> BeginAgain();

    std::optional<App::DevelopmentPractice> practice;
    Server::GameMatch world;
};

}  // namespace Marrowvale
