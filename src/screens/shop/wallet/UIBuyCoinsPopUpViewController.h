#pragma once

#include "platform/data/Fields.h"
#include "screens/shop/wallet/PurchasePopup.h"
#include "screens/shop/wallet/WalletScreens.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

class UIBuyCoinsPopUpView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Text> coinQuantityLabel, priceLabel;
    Platform::Ref<Platform::Button> priceButton, backButton;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, coinQuantityLabel, priceLabel, priceButton, backButton, transitionEnter)
};

class UIBuyCoinsPopUpViewController final : public PurchasePopup<UIBuyCoinsPopUpView> {
public:
    UIBuyCoinsPopUpViewController(UIBuyCoinsPopUpView& view, const BuyCoinsRequest& request);

    void Back() override { Leave(request.onClose); }

private:
    const BuyCoinsRequest request;
};

}  // namespace Marrowvale
