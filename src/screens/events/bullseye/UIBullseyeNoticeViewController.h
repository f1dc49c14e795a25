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

    Platform::Event<> Updated;  // every frame
    void OnFrame() override { Updated(); }

    FIELDS_AFTER(CanvasView, dateTime, sentence, goLabel, prizes, go, close, transitionEnter)
};

// Tells of the target event: when it is, and what there is to win.
class UIBullseyeNoticeViewController final : public UI::PopupViewController<UIBullseyeNoticeView> {
public:
    // Before it opens; shows itself. The way there appears when it does.
    UIBullseyeNoticeViewController(UIBullseyeNoticeView& view, UIViewControllerFactory& screens,
                                   const BullseyeNoticeRequest& request);
    // To somebody who cannot take part yet.
    UIBullseyeNoticeViewController(UIBullseyeNoticeView& view, UIViewControllerFactory& screens,
                                   const BullseyeLockNoticeRequest& request);
    // Once it is open, with its free tries.
    UIBullseyeNoticeViewController(UIBullseyeNoticeView& view, UIViewControllerFactory& screens,
                                   const BullseyeWelcomeRequest& request);

private:
    UIBullseyeNoticeViewController(UIBullseyeNoticeView& view, UIViewControllerFactory& screens,
                                   std::function<void()> goThere);
    void SetUpCountDown();

    UIViewControllerFactory& screens;
};

// Whether the player is welcomed to the event that has opened; and that he has been.
bool ShouldShowBullseyeEvent(const ScreenServices& services);
void SetBullseyeEventDisplayed(const ScreenServices& services);

}  // namespace Marrowvale
