#include "screens/shop/strings/UIShopBuyRookieConsumableLimitedViewController.h"

#include "match/building/MatchServices.h"
#include "metagame/caches/CacheCollection.h"
#include "model/cards/ItemConfigCollection.h"
#include "screens/shop/ShopTexts.h"
#include "screens/shop/strings/UIShopBuyCardAnimation.h"

namespace Marrowvale {

UIShopBuyRookieConsumableLimitedViewController::UIShopBuyRookieConsumableLimitedViewController(
    UIShopBuyRookieConsumableLimitedView& view, UIViewControllerFactory& screens,
    const ShopBuyRookieConsumableRequest& request)
    : PurchasePopup(view, &request.wallet),
      screens(screens),
      request(request),
      pack(GetConsumablesInfo(screens.services, Metagame::ItemConfigCollection::RookieStringId).at(0)),
      prices(screens.services, [this] { ShowPrice(); }) {
    view.image->SetSprite(pack.cellImage);
    view.stringName->SetText(pack.cellTitle);
    ShowPrice();
    Subscribe(view.close->onClick, [this] { Back(); });
    Subscribe(view.buyButton->onClick, [this] { Buy(); });
}

void UIShopBuyRookieConsumableLimitedViewController::ShowPrice() {
    const ScreenServices& services = screens.services;
    TView().packQuantity->SetText("x" + GroupedNumber(QuantityNow(services, pack)));
    TView().packPrice->SetText(GroupedNumber(PriceNow(services, pack)));
    TView().badges.Show(services.caches.PromotionsCache, services.texts);
}

void UIShopBuyRookieConsumableLimitedViewController::UpdateInformation(int32_t, int32_t copiesOwned, bool) {
    const int32_t threshold = screens.services.match.configuration.RemoteConfiguration().NylonStringsThreshold;
    TView().buyButton->SetInteractable(copiesOwned < threshold);
}

void UIShopBuyRookieConsumableLimitedViewController::Buy() {
    if (!IsReady() || isBought || !prices.HaveSettled()) return;
    PurchaseString(screens, *this, pack, "Shop", [this] {
        isBought = true;
        PlayBuyAnimation();
    });
}

void UIShopBuyRookieConsumableLimitedViewController::PlayBuyAnimation() {
    UIShopBuyCardAnimation::FlySix(*TView().cardsAnimation, *TView().cardsHolder,
                                   Platform::WhileAlive(this, [this] { LeaveNow(); }));
}

}  // namespace Marrowvale
