#pragma once

#include "platform/data/Fields.h"
#include "ui/framework/views/CanvasView.h"
#include "ui/framework/views/ViewController.h"
#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/cards/CardScreens.h"
#include "ui/screens/cards/UIMatchmakingConsumableLogic.h"
#include "ui/screens/shop/wallet/IUIWalletViewController.h"

namespace Marrowvale {

class UIOutOfStringsPopupView final : public UI::CanvasView {
public:
    Platform::Ref<UIMatchmakingConsumableCardView> equippedCard, recommendedCard;
    Platform::Ref<UIMatchmakingEquipConsumableView> consumableEquipPopup;
    Platform::Ref<Platform::Button> showAllButton, close;

    FIELDS_AFTER(CanvasView, equippedCard, recommendedCard, consumableEquipPopup, showAllButton, close)
};

// The player has nothing to play with: he may buy a string here.
class UIOutOfStringsPopupViewController final : public UI::ViewControllerImplementation<UIOutOfStringsPopupView> {
public:
    UIOutOfStringsPopupViewController(UIOutOfStringsPopupView& view, UIViewControllerFactory& screens,
                                      OutOfStringsRequest request);

    void Dismiss() override;
    void Back() override;

private:
    void Leave(const std::function<void()>& then);

    UIViewControllerFactory& screens;
    const OutOfStringsRequest request;
    UIMatchmakingConsumableLogic strings;
};

}  // namespace Marrowvale

namespace Metagame {

// Whether a player can play at all.
class OutOfAnyStringsManager {
public:
    // What it is given must outlive it.
    explicit OutOfAnyStringsManager(Marrowvale::UIViewControllerFactory& screens) : screens(screens) {}

    bool IsLacking() const;
    // Not presented yet.
    Marrowvale::UI::ViewController& GetPopup(Marrowvale::OutOfStringsRequest request) const {
        return screens.Create(request);
    }

private:
    Marrowvale::UIViewControllerFactory& screens;
};

}  // namespace Metagame
