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

    Platform::Event<> Updated;  // raised every frame
    void OnFrame() override { Updated(); }

    FIELDS_AFTER(CanvasView, dateTime, sentence, goLabel, prizes, go, close, transitionEnter)
};

// The popup that announces the Bullseye event, with its dates and prizes. There is a constructor for each occasion.
class UIBullseyeNoticeViewController final : public UI::PopupViewController<UIBullseyeNoticeView> {
public:
    // Creates the popup that appears before the event opens. It shows a countdown, then a button that leads to the
    // event.
    UIBullseyeNoticeViewController(UIBullseyeNoticeView& view, UIViewControllerFactory& screens,
                                   const BullseyeNoticeRequest& request);
    // Creates the popup for players who haven't unlocked the event yet. It says how many trophies they need.
    UIBullseyeNoticeViewController(UIBullseyeNoticeView& view, UIViewControllerFactory& screens,
                                   const BullseyeLockNoticeRequest& request);
    // Creates the popup that welcomes the player to the event after it has opened. The popup mentions the player's free
    // tickets.
    UIBullseyeNoticeViewController(UIBullseyeNoticeView& view, UIViewControllerFactory& screens,
                                   const BullseyeWelcomeRequest& request);

private:
    UIBullseyeNoticeViewController(UIBullseyeNoticeView& view, UIViewControllerFactory& screens,
                                   std::function<void()> goThere);
    void SetUpCountDown();

    UIViewControllerFactory& screens;
};

// Returns true if the event is open to the player, but hasn't been announced to them yet.
bool ShouldShowBullseyeEvent(const ScreenServices& services);
void SetBullseyeEventDisplayed(const ScreenServices& services);

}  // namespace Marrowvale
