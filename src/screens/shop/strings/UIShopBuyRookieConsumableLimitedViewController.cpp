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
    : PopupViewController(view),
      screens(screens),
      request(request),
      pack(GetConsumablesInfo(screens.services, Metagame::ItemConfigCollection::RookieStringId).at(0)) {
    const auto& promotions = screens.services.caches.PromotionsCache;
    view.image->SetSprite(pack.cellImage);
    view.stringName->SetText(pack.cellTitle);
    view.packQuantity->SetText("x" + GroupedNumber(QuantityNow(screens.services, pack)));
    view.packPrice->SetText(GroupedNumber(PriceNow(screens.services, pack)));
    view.badges.Show(promotions, screens.services.texts);
    Subscribe(view.close->onClick, [this] { Back(); });
    Subscribe(view.buyButton->onClick, [this] { Buy(); });
}

void UIShopBuyRookieConsumableLimitedViewController::UpdateInformation(int32_t, int32_t copiesOwned, bool) {
    const int32_t threshold = screens.services.match.configuration.RemoteConfiguration().NylonStringsThreshold;
    TView().buyButton->SetInteractable(copiesOwned < threshold);
}

void UIShopBuyRookieConsumableLimitedViewController::Buy() {
    if (!IsReady() || isBought) return;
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
