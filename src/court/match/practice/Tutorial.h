#pragma once

#include "court/match/local/LocalMatchManager.h"
#include "court/match/practice/PracticeManager.h"
#include "platform/loop/CoroutineUtil.h"

class UITutorialGameplayIntroductionViewController;

namespace Gameplay {

// Leads new players through the first exercises and their first match.
class Tutorial {
public:
    struct Services {
        const PracticeManager& practice;
        const LocalMatchManager& matches;
        std::function<void(Marrowvale::UI::ViewController&)> present;  // shows a screen without owning it
        Platform::CoroutineUtil coroutines;
        PresentationParts matchParts;
        // Called when the match world has been built, but before the match starts. The callback can add listeners to
        // the client and present the screen.
        std::function<void(LocalMatch&)> onMatchBuilt;
    };
    explicit Tutorial(Services services) : services(std::move(services)) {}
    Tutorial(const Tutorial&) = delete;
    ~Tutorial();

    // Begins with this step of the onboarding. If no step is given, the player continues with their first unfinished
    // step.
    void Begin(std::optional<OnboardingStart> start = {});
    // Returns the exercises' world until the match's world has been built, and the match's world from then on.
    const Server::GameMatch& World() const { return match && match->World().GameLoop() ? match->World() : lessons; }

private:
    void BeginMatch();
    void ShowGoalOfMatch(MatchPresentation& presentation) const;
    // Creates the screen that shows the score before the match starts.
    void AddIntroduction(MatchPresentation& presentation);
    void Introduce();
    void LeaveLessons();

    Services services;
    Server::GameMatch lessons;
    std::unique_ptr<LocalMatch> match;
    Platform::Ref<UITutorialGameplayIntroductionViewController> introduction;
    const std::shared_ptr<char> life = std::make_shared<char>();  // lets late callbacks detect that this object is gone
};

}  // namespace Gameplay
