#include "screens/shop/deals/UIShopBuyCardViewController.h"

#include <algorithm>

#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "model/cards/attributes/UIItemAttributeFactory.h"
#include "screens/shop/ShopTexts.h"
#include "screens/shop/strings/UIShopBuyCardAnimation.h"
#include "screens/shop/wallet/Payments.h"

namespace Marrowvale {

UIShopBuyCardViewController::UIShopBuyCardViewController(UIShopBuyCardView& view, UIViewControllerFactory& screens,
                                                         const ShopBuyCardRequest& request)
    : PurchasePopup(view, &request.wallet),
      screens(screens),
      request(request),
      shop(screens.services.clients.CreateMetagameShopClient()) {
    SetupCard();
    SetupAttributes();
    Subscribe(view.close->onClick, [this] { Back(); });
    Subscribe(view.enabledBuyButton->onClick, [this] { Buy(); });
    Subscribe(view.seeMaxStats->onHeld, [this](bool held) {
        for (const auto& attribute : attributes) attribute->SetMaxStatsVisible(held);
    });
    // Update the card when the next day's deals arrive. If the card isn't among the new deals, SetupCard() closes the
    // popup.
    refresh = screens.services.caches.PlayerShopCache.AddCacheObserverCallback([this](const auto&) { SetupCard(); });
}

void UIShopBuyCardViewController::SetupCard() {
    const auto deals = GetShopDeals(screens.services);
    const auto found = std::ranges::find(deals, request.packId, &UIShopCardsInfo::packId);
    if (found == deals.end()) return LeaveNow();
    deal = *found;
    TView().cardCellView->SetupDeckPopupCard(deal.card, !deal.owned, false, false);
    TView().cardPrice->SetText(GroupedNumber(deal.price));
    TView().cardsToDraw->SetText(
        screens.Say("segmented_offers_purchases_left", {std::to_string(deal.cardsAvailableToPurchase)}));
    const bool isMaxLevel = deal.copiesForUpgrade < 1;
    const auto owned = static_cast<float>(deal.copiesOwned), needed = static_cast<float>(deal.copiesForUpgrade);
    TView().copies->SetActive(deal.owned);
    TView().copiesBar->SetValue(isMaxLevel ? 1.0f : owned / needed);
    TView().copiesLabel->SetText(isMaxLevel ? screens.Say("card_max_level_label")
                                            : std::to_string(deal.copiesOwned) + " / " +
                                                  std::to_string(deal.copiesForUpgrade));
    TView().enabledBuyButton->Object().SetActive(!deal.purchaseLimitReached);
    TView().disabledBuyButton->SetActive(deal.purchaseLimitReached);
}

void UIShopBuyCardViewController::SetupAttributes() {
    const auto& items = screens.services.configs.ItemsConfig;
    if (!items.HasItem(deal.itemId)) return;
    const auto& item = items.GetItemConfig(deal.itemId);
    const auto& inventory = screens.services.caches.PlayerInventoryCache;
    const int32_t level = deal.owned ? inventory.GetPlayerItemInfo(deal.itemId)->Level : 0;
    const auto& factory = screens.services.attributes;
    const auto now = factory.GetItemRelevantAttributes(item, level);
    const auto best = factory.GetItemRelevantAttributes(item, item.GetMaxLevel());
    for (size_t i = 0; i < std::min(now.size(), best.size()); ++i) {
        if (!now[i].IsRelevantToDisplay()) continue;
        auto& row = TView().upgradableAttributeTemplate->Create<UIUpgradeableAttributeView>(*TView().attributeHolder);
        row.SetupAttribute(now[i], best[i]);
        row.SetupTooltip(*TView().tooltipLayer);
        attributes.push_back(&row);
    }
}

void UIShopBuyCardViewController::Buy() {
    if (!IsReady() || deal.purchaseLimitReached) return;
    const auto pay = [this] {
        auto& analytics = screens.services.analytics;
        shop->BuyCardWithId(deal.packId, [&analytics, itemId = deal.itemId, price = deal.price, isNew = !deal.owned] {
            analytics.BuyCard(itemId, price, "Shop", isNew);
            analytics.GemsVariation(-price, "CardPackOnShop");
        });
        UIShopBuyCardAnimation::Fly(*TView().animBuy, *TView().cardsHolder, 0.0);
        SetupCard();
    };
    const auto refuse = [this](const std::string& why) {
        if (why == NotPaid::NotEnoughGems)
            screens.services.analytics.CancelBuyCard(deal.itemId, deal.price, why, "Shop");
    };
    PayWithGems(screens, *this, request.wallet,
                {.cost = deal.price, .location = "Shop", .pay = pay, .onNotPaid = refuse});
}

}  // namespace Marrowvale
