#pragma once

#include "app/scenes/DevelopmentPractice.h"
#include "app/scenes/DevelopmentScene.h"
#include "court/hud/plain/PlainResults.h"
#include "court/match/practice/Tutorial.h"

namespace Marrowvale {

// A development scene with the lessons for new players, up to their first match. The lessons start again when they are
// over.
class TutorialManager final : public App::DevelopmentScene {
public:
    using DevelopmentScene::DevelopmentScene;

    const Server::GameMatch& World() const override;
    bool HasEnded() const override { return results.has_value(); }

    void OnDestroyed() override;

protected:
    void Begin() override;

private:
    void ShowResult(const Server::MatchEndedMessage& message);
    Platform::Task<> BeginAgain();

    std::optional<App::DevelopmentPractice> practice;
    std::optional<Gameplay::LocalMatchManager> matches;
    std::optional<Gameplay::Tutorial> tutorial;
    std::optional<Gameplay::PlainResults> results;
};

}  // namespace Marrowvale
