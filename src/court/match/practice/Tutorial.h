#pragma once

#include "court/match/local/LocalMatchManager.h"
#include "court/match/practice/PracticeManager.h"
#include "platform/loop/CoroutineUtil.h"

class UITutorialGameplayIntroductionViewController;

namespace Gameplay {

// Leads a new player from the first lesson to the end of his first match.
class Tutorial {
public:
    struct Services {
        const PracticeManager& practice;
        const LocalMatchManager& matches;
        std::function<void(Marrowvale::UI::ViewController&)> present;  // a screen that goes with its world
        Platform::CoroutineUtil coroutines;
        PresentationParts matchParts;
        // The match has a world, but has not begun: the time to listen to its client and to present its screen.
        std::function<void(LocalMatch&)> onMatchBuilt;
    };
    explicit Tutorial(Services services) : services(std::move(services)) {}
    Tutorial(const Tutorial&) = delete;
    ~Tutorial();

    // Without a start, where the player left off.
    void Begin(std::optional<OnboardingStart> start = {});
    // Of the lessons, and then of the match.
    const Server::GameMatch& World() const { return match && match->World().GameLoop() ? match->World() : lessons; }

private:
    void BeginMatch();
    void ShowGoalOfMatch(MatchPresentation& presentation) const;
    // The score, from which it starts.
    void AddIntroduction(MatchPresentation& presentation);
    void Introduce();
    void LeaveLessons();

    Services services;
    Server::GameMatch lessons;
    std::unique_ptr<LocalMatch> match;
    Platform::Ref<UITutorialGameplayIntroductionViewController> introduction;
    const std::shared_ptr<char> life = std::make_shared<char>();  // what comes late looks for it
};

}  // namespace Gameplay
