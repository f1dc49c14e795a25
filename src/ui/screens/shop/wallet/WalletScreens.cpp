/*
 * Registers the wallet's screens with the factory, so that a request of a given type leads to its
 * controller and the view named beside it. The behaviours used inside those views are registered
 * here too.
 */
#include "ui/screens/shop/wallet/WalletScreens.h"

#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/shop/wallet/UIBuyCoinsPopUpViewController.h"
#include "ui/screens/shop/wallet/UIGemsPromotionViewController.h"
#include "ui/screens/shop/wallet/UIWalletViewController.h"

namespace Marrowvale {

void AddWalletScreens(UIViewControllerFactory& screens) {
    screens.AddBehaviours<Metagame::CurrencyAnimationController, UIShopCurrencyViewCell, UITooltipWalletView>();
    screens.Add<WalletRequest, UIWalletViewController>("WalletView");
    screens.Add<BuyCoinsRequest, UIBuyCoinsPopUpViewController>("BuyCoinsPopUpView");
    screens.Add<GemsPromotionRequest, UIGemsPromotionViewController>("GemsPromotionView");
}

}  // namespace Marrowvale
