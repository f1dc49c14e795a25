/*
 * Declares the popup that offers gems in place of missing coins. Both ways out, buying and going
 * back, pass through Leave, which plays the entry transition in reverse, closes and calls the
 * matching callback of the request.
 */
#pragma once

#include "platform/data/Fields.h"
#include "platform/stage/ui/text/Text.h"
#include "platform/stage/ui/widgets/Button.h"
#include "ui/framework/animation/UIFxActionPlayer.h"
#include "ui/framework/views/CanvasView.h"
#include "ui/framework/views/ViewController.h"
#include "ui/screens/shop/wallet/WalletScreens.h"

namespace Marrowvale {

class UIBuyCoinsPopUpView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Text> coinQuantityLabel, priceLabel;
    Platform::Ref<Platform::Button> priceButton, backButton;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, coinQuantityLabel, priceLabel, priceButton, backButton, transitionEnter)
};

class UIBuyCoinsPopUpViewController final : public UI::ViewControllerImplementation<UIBuyCoinsPopUpView> {
public:
    UIBuyCoinsPopUpViewController(UIBuyCoinsPopUpView& view, const BuyCoinsRequest& request);

    void Present() override { TView().transitionEnter->Play(); }
    void Back() override { Leave(request.onClose); }

private:
    // Not while it is still coming in.
    void Leave(const std::function<void()>& then);

    // A copy, so that its callbacks stay valid until the popup closes, long after the
    // constructor's argument may be gone.
    const BuyCoinsRequest request;
};

}  // namespace Marrowvale
