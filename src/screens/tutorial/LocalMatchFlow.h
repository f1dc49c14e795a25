#pragma once

#include "court/match/MatchAnalytics.h"
#include "court/match/handlers/OtherMatchHandlers.h"
#include "court/match/local/LocalMatch.h"
#include "screens/UIViewControllerFactory.h"

class UIGameplayViewController;

namespace Marrowvale {

class UIEndMatchViewController;

// Runs the screens of a match that is played on the player's own device, from the start of the match to its results.
// The root screen presents the match's screens and must outlive this object.
class LocalMatchFlow final : Gameplay::IMatchScreen {
public:
    LocalMatchFlow(UI::ViewController& root, UIViewControllerFactory& screens, std::function<void()> exit);

    // Returns the set-up functions for everything that the player sees and hears of the match, and for the match's
    // analytics.
    Gameplay::PresentationParts MatchParts() const { return events.AddTo(screens.services.lessonParts); }
    // Starts a match that has already been built. The loading screen stays open until the match begins.
    void Start(Gameplay::LocalMatch& newMatch, UI::Loading loading = {});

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
