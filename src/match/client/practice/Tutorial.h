#pragma once

#include "match/client/local/LocalMatchManager.h"
#include "match/client/practice/PracticeManager.h"
#include "platform/loop/CoroutineUtil.h"
#include "ui/framework/wireframe/SceneWireframe.h"

namespace Gameplay {

// Leads a new player from the first lesson to the end of his first match.
class Tutorial {
public:
    struct Services {
        const PracticeManager& practice;
        const LocalMatchManager& matches;
        Marrowvale::UI::SceneWireframe& wireframe;
        Platform::CoroutineUtil coroutines;
        PresentationParts matchParts;
        // The match has a world, but has not begun: the time to listen to its client.
        std::function<void(LocalMatch&)> onMatchBuilt;
    };
    explicit Tutorial(Services services) : services(std::move(services)) {}
    Tutorial(const Tutorial&) = delete;
    ~Tutorial();

    void Begin(OnboardingStart start);
    // Of the lessons, and then of the match.
    const Server::GameMatch& World() const { return match && match->World().GameLoop() ? match->World() : lessons; }

private:
    void BeginMatch();
    void ShowGoalOfMatch(MatchPresentation& presentation) const;
    void LeaveLessons();

    Services services;
    Server::GameMatch lessons;
    std::unique_ptr<LocalMatch> match;
    const std::shared_ptr<char> life = std::make_shared<char>();  // what comes late looks for it
};

}  // namespace Gameplay
