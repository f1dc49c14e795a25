/*
 * Shows how many coins are missing and what they cost in gems, and leaves by the button that was
 * tapped.
 */
#include "ui/screens/shop/wallet/UIBuyCoinsPopUpViewController.h"

#include "core/util/NumberText.h"
#include "platform/scene/WhileAlive.h"

namespace Marrowvale {

UIBuyCoinsPopUpViewController::UIBuyCoinsPopUpViewController(UIBuyCoinsPopUpView& view, const BuyCoinsRequest& request)
    : ViewControllerImplementation(view), request(request) {
    view.coinQuantityLabel->SetText(Utils::FormatNumber(static_cast<double>(request.missingCoins), {0, 0, true}));
    view.priceLabel->SetText(Utils::FormatNumber(static_cast<double>(request.gemsCost), {0, 0, true}));
    // this-> is needed, as the plain name would mean the constructor's parameter, which the lambda
    // does not capture.
    Subscribe(view.priceButton->onClick, [this] { Leave(this->request.onPurchase); });
    Subscribe(view.backButton->onClick, [this] { Back(); });
}

void UIBuyCoinsPopUpViewController::Leave(const std::function<void()>& then) {
    // Also stops a second tap while the popup is going out, since the reverse plays on the same
    // player.
    if (TView().transitionEnter->IsPlaying()) return;
    // then is copied and runs after Close, so the next popup is not presented over this one.
    TView().transitionEnter->PlayReverse(0.0, Platform::WhileAlive(this, [this, then] {
                                             Close();
                                             if (then) then();
                                         }));
}

}  // namespace Marrowvale
