#pragma once

#include "platform/data/Fields.h"
#include "platform/stage/ui/widgets/Button.h"
#include "ui/framework/animation/UIFxActionPlayer.h"
#include "ui/framework/views/CanvasView.h"
#include "ui/framework/views/ViewController.h"
#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/events/bullseye/UIBullseyePrizesView.h"

namespace Marrowvale {

struct BullseyeFaqRequest {
    using Screen = UI::ViewController;
};

class UIBullseyeFaqView final : public UI::CanvasView {
public:
    Platform::Ref<UIBullseyePrizesView> prizes;
    Platform::Ref<Platform::Button> close;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, prizes, close, transitionEnter)
};

// The rules of the target event, and what there is to win.
class UIBullseyeFaqViewController final : public UI::ViewControllerImplementation<UIBullseyeFaqView> {
public:
    UIBullseyeFaqViewController(UIBullseyeFaqView& view, const Metagame::BullseyeCache& event)
        : ViewControllerImplementation(view) {
        view.prizes->SetUp(event);
        Subscribe(view.close->onClick, [this] { Back(); });
    }

    void Present() override { TView().transitionEnter->Play(); }
    void Back() override { Close(); }
};

}  // namespace Marrowvale
