#include "screens/shop/wallet/WalletScreens.h"

#include "screens/UIViewControllerFactory.h"
#include "screens/shop/wallet/UIBuyCoinsPopUpViewController.h"
#include "screens/shop/wallet/UIGemsPromotionViewController.h"
#include "screens/shop/wallet/UIWalletViewController.h"

namespace Marrowvale {

void AddWalletScreens(UIViewControllerFactory& screens) {
    screens.AddBehaviours<Metagame::CurrencyAnimationController, UIShopCurrencyViewCell, UITooltipWalletView>();
    screens.Add<WalletRequest, UIWalletViewController>("WalletView");
    screens.Add<BuyCoinsRequest, UIBuyCoinsPopUpViewController>("BuyCoinsPopUpView");
    screens.Add<GemsPromotionRequest, UIGemsPromotionViewController>("GemsPromotionView");
}

}  // namespace Marrowvale
