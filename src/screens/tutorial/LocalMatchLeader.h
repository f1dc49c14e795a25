#pragma once

#include "court/match/MatchAnalytics.h"
#include "court/match/handlers/OtherMatchHandlers.h"
#include "court/match/local/LocalMatch.h"
#include "screens/UIViewControllerFactory.h"

class UIGameplayViewController;

namespace Marrowvale {

class UIEndMatchViewController;

// Leads the player through a match that runs on their own device, from its start to the results. The root screen
// presents everything and must outlive this object.
class LocalMatchLeader final : Gameplay::IMatchScreen {
public:
    LocalMatchLeader(UI::ViewController& root, UIViewControllerFactory& screens, std::function<void()> exit);

    // Returns the parts that show the match.
    Gameplay::PresentationParts MatchParts() const { return events.AddTo(screens.services.lessonParts); }
    // Takes over a match that has been built but not started. The loading screen stays until the match begins.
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
