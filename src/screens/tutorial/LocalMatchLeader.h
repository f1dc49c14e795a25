#pragma once

#include "court/match/MatchAnalytics.h"
#include "court/match/handlers/OtherMatchHandlers.h"
#include "court/match/local/LocalMatch.h"
#include "screens/UIViewControllerFactory.h"

class UIGameplayViewController;

namespace Marrowvale {

class UIEndMatchViewController;

// Leads the player through a match that is served on his own device, from its start to what it has brought. The screen
// is the root of all that he sees of it, and outlives the leader.
class LocalMatchLeader final : Gameplay::IMatchScreen {
public:
    LocalMatchLeader(UI::ViewController& root, UIViewControllerFactory& screens, std::function<void()> exit);

    // What is seen and heard of the match.
    Gameplay::PresentationParts MatchParts() const { return events.AddTo(screens.services.lessonParts); }
    // It has its world, but has not begun. What keeps the loading screen up ends when it does.
    void Lead(Gameplay::LocalMatch& newMatch, UI::Loading loading = {});

private:
    void TellAnalytics() const;
    void Leave() const;

    void ShowResults(const Gameplay::MatchResults& results) override;
    void ShowTapToContinue() override;
    bool VictoryAnimationCompleted() const override { return static_cast<bool>(end); }

    UI::ViewController& root;
    UIViewControllerFactory& screens;
    const std::function<void()> exit;
    Gameplay::MatchAnalytics events;
    Gameplay::LocalMatch* match = nullptr;
    std::unique_ptr<Gameplay::OnboardMatchHandler> handler;
    Platform::Ref<UIGameplayViewController> gameplay;
    Platform::Ref<UIEndMatchViewController> end;
};

}  // namespace Marrowvale
