#pragma once

#include "platform/data/Fields.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/events/bullseye/UIBullseyePrizesView.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

class UIBullseyeFaqView final : public UI::CanvasView {
public:
    Platform::Ref<UIBullseyePrizesView> prizes;
    Platform::Ref<Platform::Button> close;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, prizes, close, transitionEnter)
};

// The screen with the rules and prizes of the Bullseye event.
class UIBullseyeFaqViewController final : public UI::ViewControllerImplementation<UIBullseyeFaqView> {
public:
    UIBullseyeFaqViewController(UIBullseyeFaqView& view, UIViewControllerFactory& screens);

    void Present() override { TView().transitionEnter->Play(); }
    void Back() override { Close(); }
};

}  // namespace Marrowvale
