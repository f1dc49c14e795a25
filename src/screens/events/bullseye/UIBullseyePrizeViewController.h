#pragma once

#include "screens/events/EventScreens.h"
#include "screens/events/bullseye/UIBullseyePrizesView.h"
#include "stage/ui/widgets/Button.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

// An entry in the list of prizes: a score and what it earns.
class UIBullseyePrizeCell final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Text> score, points;
    Platform::Ref<Platform::SceneObject> prizes;
    const Platform::ViewTemplate* item = nullptr;

    void SetUp(const Metagame::BullseyeRewards& reward, const TapHandlerFactory& tapHandlerOf);

    FIELDS(score, points, prizes, item)
};

class UIBullseyePrizeView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Text> title, subtitle;
    Platform::Ref<Platform::SceneObject> prizeContainer;
    const Platform::ViewTemplate* prize = nullptr;
    Platform::Ref<Platform::Button> close;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, title, subtitle, prizeContainer, prize, close, transitionEnter)
};

// The popup with the prizes for each score of the Bullseye event, the highest score first.
class UIBullseyePrizeViewController final : public UI::PopupViewController<UIBullseyePrizeView> {
public:
    UIBullseyePrizeViewController(UIBullseyePrizeView& view, UIViewControllerFactory& screens,
                                  const BullseyePrizesRequest& request);
};

}  // namespace Marrowvale
