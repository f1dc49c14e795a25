#pragma once

#include "match/client/MatchAnalytics.h"
#include "match/client/handlers/OtherMatchHandlers.h"
#include "match/client/practice/Tutorial.h"
#include "ui/framework/views/CanvasView.h"
#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/tutorial/PracticeRoom.h"

class UIGameplayViewController;

namespace Marrowvale {

class UIEndMatchViewController;

// The first lessons on the court that is open, and the match at their end. Who comes back goes on where he left off.
struct TutorialRequest {
    using Screen = UI::ViewController;
    std::function<void()> exit;
};

class UITutorialViewController final : public UI::ViewControllerImplementation<UI::CanvasView>, Gameplay::IMatchScreen {
public:
    UITutorialViewController(UI::CanvasView& view, UIViewControllerFactory& screens, std::function<void()> exit);

    void Present() override;

private:
    void LeadMatch(Gameplay::LocalMatch& newMatch);

    // The screen of the match's end.
    void ShowResults(const Gameplay::MatchResults& results) override;
    void ShowTapToContinue() override;
    bool VictoryAnimationCompleted() const override { return static_cast<bool>(end); }

    UIViewControllerFactory& screens;
    const ScreenServices& services;
    const std::function<void()> exit;
    const PracticeRoom practice;
    const Gameplay::LocalMatchManager matches;
    Gameplay::MatchAnalytics events;  // of the match at the end
    Gameplay::Tutorial tutorial;

    Gameplay::LocalMatch* match = nullptr;  // the tutorial's
    std::unique_ptr<Gameplay::OnboardMatchHandler> handler;
    Platform::Ref<UIGameplayViewController> gameplay;
    Platform::Ref<UIEndMatchViewController> end;
};

}  // namespace Marrowvale
