#pragma once

#include "screens/events/EventScreens.h"
#include "screens/events/bullseye/UIBullseyePrizesView.h"
#include "screens/hub/HubPopups.h"
#include "stage/ui/widgets/Button.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UIBullseyeNoticeView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Text> dateTime, sentence, goLabel;
    Platform::Ref<UIBullseyePrizesView> prizes;
    Platform::Ref<Platform::Button> go, close;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    Platform::Event<> Updated;  // raised in every frame
    void OnFrame() override { Updated(); }

    FIELDS_AFTER(CanvasView, dateTime, sentence, goLabel, prizes, go, close, transitionEnter)
};

// Announces the Bullseye event with its dates and prizes.
class UIBullseyeNoticeViewController final : public UI::PopupViewController<UIBullseyeNoticeView> {
public:
    // Used before the event opens. Shows a countdown, then a button to the event.
    UIBullseyeNoticeViewController(UIBullseyeNoticeView& view, UIViewControllerFactory& screens,
                                   const BullseyeNoticeRequest& request);
    // Used for players who haven't unlocked the event yet. Says how many trophies they need.
    UIBullseyeNoticeViewController(UIBullseyeNoticeView& view, UIViewControllerFactory& screens,
                                   const BullseyeLockNoticeRequest& request);
    // Used once the event has opened. Mentions the player's free tickets.
    UIBullseyeNoticeViewController(UIBullseyeNoticeView& view, UIViewControllerFactory& screens,
                                   const BullseyeWelcomeRequest& request);

private:
    UIBullseyeNoticeViewController(UIBullseyeNoticeView& view, UIViewControllerFactory& screens,
                                   std::function<void()> goThere);
    void SetUpCountDown();

    UIViewControllerFactory& screens;
};

// Whether to announce the open event to the player. Each event is announced once.
bool ShouldShowBullseyeEvent(const ScreenServices& services);
void SetBullseyeEventDisplayed(const ScreenServices& services);

}  // namespace Marrowvale
