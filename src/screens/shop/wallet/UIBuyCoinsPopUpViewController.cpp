#include "screens/shop/wallet/UIBuyCoinsPopUpViewController.h"

#include "core/util/NumberText.h"

namespace Marrowvale {

UIBuyCoinsPopUpViewController::UIBuyCoinsPopUpViewController(UIBuyCoinsPopUpView& view, const BuyCoinsRequest& request)
    : PurchasePopup(view, request.wallet), request(request) {
    view.coinQuantityLabel->SetText(Utils::FormatNumber(static_cast<double>(request.missingCoins), {0, 0, true}));
    view.priceLabel->SetText(Utils::FormatNumber(static_cast<double>(request.gemsCost), {0, 0, true}));
    Subscribe(view.priceButton->onClick, [this] { Leave(this->request.onPurchase); });
    Subscribe(view.backButton->onClick, [this] { Back(); });
}

}  // namespace Marrowvale
