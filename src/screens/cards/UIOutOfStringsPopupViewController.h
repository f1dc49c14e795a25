#pragma once

#include "platform/data/Fields.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/cards/CardScreens.h"
#include "screens/cards/UIMatchmakingConsumableLogic.h"
#include "screens/shop/wallet/PurchasePopup.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UIOutOfStringsPopupView final : public UI::CanvasView {
public:
    Platform::Ref<UIMatchmakingConsumableCardView> equippedCard, recommendedCard;
    Platform::Ref<UIMatchmakingEquipConsumableView> consumableEquipPopup;
    Platform::Ref<Platform::Button> showAllButton, close;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, equippedCard, recommendedCard, consumableEquipPopup, showAllButton, close, transitionEnter)
};

// The popup that offers racket strings to a player who has none left.
class UIOutOfStringsPopupViewController final : public PurchasePopup<UIOutOfStringsPopupView> {
public:
    UIOutOfStringsPopupViewController(UIOutOfStringsPopupView& view, UIViewControllerFactory& screens,
                                      OutOfStringsRequest request);

    void Dismiss() override;
    void Back() override;

private:
    UIViewControllerFactory& screens;
    const OutOfStringsRequest request;
    UIMatchmakingConsumableLogic strings;
};

}  // namespace Marrowvale

namespace Metagame {

// Checks whether the player has run out of racket strings, and creates the popup that offers new ones.
class OutOfAnyStringsManager {
public:
    // `screens` must outlive this object.
    explicit OutOfAnyStringsManager(Marrowvale::UIViewControllerFactory& screens) : screens(screens) {}

    bool IsLacking() const;
    // Creates the popup. The caller must present it.
    Marrowvale::UI::ViewController& GetPopup(Marrowvale::OutOfStringsRequest request) const {
        return screens.Create(request);
    }

private:
    Marrowvale::UIViewControllerFactory& screens;
};

}  // namespace Metagame
