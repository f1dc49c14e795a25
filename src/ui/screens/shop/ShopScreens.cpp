/*
 * Registers the shop's cells, titles and buttons, and then its screens. The shop page answers the
 * hub's request for the shop tab, while the others are popups or tips with requests of their own.
 */
#include "ui/screens/shop/ShopScreens.h"

#include "ui/screens/shop/UIShopBuyOneGetOneTipViewController.h"
#include "ui/screens/shop/currency/UIShopConfirmBuyCurrencyViewController.h"
#include "ui/screens/shop/page/UIShopViewController.h"
#include "ui/screens/shop/strings/UIShopBuyCardAnimation.h"
#include "ui/screens/shop/strings/UIShopBuyRookieConsumableLimitedViewController.h"

namespace Marrowvale {

void AddShopScreens(UIViewControllerFactory& screens) {
    screens.AddBehaviours<UIShopSectionTitle, UIShopViewButton, UIShopCurrencyAdsViewCell, UIShopConsumableViewCell,
                          UIShopBuyCardAnimation>();
    // The view's name is the controller's without its UI prefix and Controller ending, as
    // UIShopViewController gives ShopView. Renaming one means changing the text by hand.
    screens.Add<HubPageRequest<HubTab::Shop>, UIShopViewController>("ShopView");
    screens.Add<ShopConfirmBuyRequest, UIShopConfirmBuyCurrencyViewController>("ShopConfirmBuyCurrencyView");
    screens.Add<ShopBuyRookieConsumableRequest, UIShopBuyRookieConsumableLimitedViewController>(
        "ShopBuyRookieConsumableLimitedView");
    screens.Add<ShopBuyOneGetOneTipRequest, UIShopBuyOneGetOneTipViewController>("ShopBuyOneGetOneTipView");
}

}  // namespace Marrowvale
