#pragma once

#include "metagame/clients/shop/ShopClient.h"
#include "modules/monitoring/IGameMonitor.h"
#include "platform/loop/CoroutineUtil.h"
#include "screens/hub/HubTabs.h"
#include "screens/shop/currency/UIShopCurrencyViewController.h"
#include "screens/shop/deals/UIShopItemCardsViewController.h"
#include "screens/shop/page/UIShopView.h"
#include "screens/shop/promotions/PriceWatch.h"
#include "screens/shop/strings/UIShopConsumableViewController.h"

namespace Marrowvale {

// The hub's shop page. Players pay for racket strings with coins, for gems with real money, and for both coins and
// cards with gems. While the login pass is for sale, it's the first section.
class UIShopViewController final : public UI::UITabBarItemViewController<UIShopView>, public IHubShopPage {
public:
    UIShopViewController(UIShopView& view, UIViewControllerFactory& screens,
                         const HubPageRequest<HubTab::Shop>& request);

    void Present() override;
    void Dismiss() override;

    void ScrollToCash() override { ScrollToGems(); }
    void ScrollToCoins() override { TView().ScrollToSectionImmediate(coinsTitle); }
    void ScrollToGems() override { TView().ScrollToSectionImmediate(gemsTitle); }
    void ScrollToSpecialOffers() override {}  // special offers are at the top, where the page opens
    void ScrollToConsumable() override { TView().ScrollToSection(stringsTitle); }
    void UpdateCells() override;

private:
    using Currency = UIShopCurrencyViewController;

    void CheckPass();
    Currency& CreateCurrencySection(const char* viewTemplate, Currency::Kind kind);
    void CheckGift();
    void ShowPromotions();
    void ShowPromotion(UIShopSectionTitle& title, const Metagame::IPlayerShopCacheReadonly::Packs& packs,
                       const char* textKey, bool isGems);
    std::string GetPromotionTime(DateTime end) const;
    std::string TimeText(int64_t seconds) const;
    void UpdateMarks();
    void UpdateTabItemView();
    std::string DescribeNews();
    void OnSectionChanged();

    void ConsumableClicked(const UIShopConsumableInfo& string);
    void BuyGems(const UIShopCurrencyInfo& pack, const UIShopCurrencyViewCell& cell);

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    const std::unique_ptr<Metagame::ShopClient> shop;
    Platform::CoroutineUtil routines;
    const std::unique_ptr<Monitoring::IGameMonitor> fpsMonitor, viewOpenMonitor;
    Platform::Ref<UIShopSectionTitle> passTitle;
    UIShopConsumableViewController& strings;
    Currency &gems, &coins;
    UIShopItemCardsViewController& cards;
    UIShopSectionTitle &stringsTitle, &gemsTitle, &coinsTitle, &cardsTitle;
    std::optional<bool> hasGift;  // whether the page shows a gift; empty before the first check
    bool isShown = false;
    bool isNew = false;  // whether the gift is announced on the shop's tab
    Platform::Subscription purse, products;
    PriceWatch prices;
};

}  // namespace Marrowvale
