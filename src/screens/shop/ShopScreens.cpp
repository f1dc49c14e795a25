#include "screens/shop/ShopScreens.h"

#include "metagame/caches/CacheCollection.h"
#include "screens/shop/UILockedShopViewController.h"
#include "screens/shop/UIShopBuyOneGetOneTipViewController.h"
#include "screens/shop/currency/UIShopConfirmBuyCurrencyViewController.h"
#include "screens/shop/deals/UIShopBuyCardViewController.h"
#include "screens/shop/gallery/UIShopGalleryViewController.h"
#include "screens/shop/page/UIShopViewController.h"
#include "screens/shop/strings/UIShopBuyCardAnimation.h"
#include "screens/shop/strings/UIShopBuyConsumableAnimationManager.h"
#include "screens/shop/strings/UIShopBuyRookieConsumableLimitedViewController.h"

namespace Marrowvale {

namespace {

using PageRequest = HubPageRequest<HubTab::Shop>;

PageRequest::Screen& CreatePage(UIViewControllerFactory& screens, const PageRequest& request) {
    auto& framework = UI::Framework::Of(screens.services.engine);
    if (!screens.services.caches.PlayerCache.IsShopUnlocked())
        return framework.Create<UILockedShopViewController>("LockedShopView", screens, request);
    return framework.Create<UIShopViewController>("ShopView", screens, request);
}

}  // namespace

void AddShopScreens(UIViewControllerFactory& screens) {
    screens.AddBehaviours<UIShopSectionTitle, UIShopViewButton, UIShopCurrencyAdsViewCell, UIShopConsumableViewCell,
                          UIShopBuyCardAnimation, UIShopGiftCardsViewCell, UIShopItemCardsViewCell,
                          UIShopSkinCardsViewCell, UILockedPageView, UIShopBuyConsumableAnimationCard,
                          UIShopBuyConsumableAnimationManager>();
    screens.Add<HubPageRequest<HubTab::Shop>>(CreatePage);
    screens.Add<ShopBuyCardRequest, UIShopBuyCardViewController>("ShopBuyCardView");
    screens.Add<ShopGalleryRequest, UIShopGalleryViewController>("ShopGalleryView");
    screens.Add<ShopConfirmBuyRequest, UIShopConfirmBuyCurrencyViewController>("ShopConfirmBuyCurrencyView");
    screens.Add<ShopBuyRookieConsumableRequest, UIShopBuyRookieConsumableLimitedViewController>(
        "ShopBuyRookieConsumableLimitedView");
    screens.Add<ShopBuyOneGetOneTipRequest, UIShopBuyOneGetOneTipViewController>("ShopBuyOneGetOneTipView");
}

}  // namespace Marrowvale
