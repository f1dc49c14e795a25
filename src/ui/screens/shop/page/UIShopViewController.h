/*
 * Declares the shop page of the hub, which joins a strings section, two currency sections and,
 * when there is one, a login pass section. The hub steers it through IHubShopPage, whose scroll
 * calls are turned into moves of the view to a section's title. Taps in the sections come back to
 * the private methods, which deal with purchases.
 */
#pragma once

#include "app/modules/monitoring/IGameMonitor.h"
#include "metagame/clients/shop/ShopClient.h"
#include "platform/loop/CoroutineUtil.h"
#include "ui/screens/hub/HubTabs.h"
#include "ui/screens/shop/currency/UIShopCurrencyViewController.h"
#include "ui/screens/shop/page/UIShopView.h"
#include "ui/screens/shop/strings/UIShopConsumableViewController.h"

namespace Marrowvale {

// The hub's page on which players buy: strings for coins, coins for gems, gems for money. Other packages' offers come
// first.
class UIShopViewController final : public UI::UITabBarItemViewController<UIShopView>, public IHubShopPage {
public:
    UIShopViewController(UIShopView& view, UIViewControllerFactory& screens,
                         const HubPageRequest<HubTab::Shop>& request);

    void Present() override;
    void Dismiss() override;

    // Cash has no section of its own; gems are what money buys.
    void ScrollToCash() override { ScrollToGems(); }
    void ScrollToCoins() override { TView().ScrollToSectionImmediate(coinsTitle); }
    void ScrollToGems() override { TView().ScrollToSectionImmediate(gemsTitle); }
    void ScrollToSpecialOffers() override { TView().ScrollToTop(); }
    void ScrollToConsumable() override { TView().ScrollToSection(stringsTitle); }
    void UpdateCells() override;

private:
    using Currency = UIShopCurrencyViewController;

    // The login pass comes first, for as long as it can be bought.
    UIShopSectionTitle* AddLoginPassSection();
    // One class serves gems and coins alike; the kind tells them apart, here and in PackClicked.
    Currency& CreateCurrencySection(const char* viewTemplate, Currency::Kind kind);
    void CheckPromotions();
    void ShowPromotion(UIShopSectionTitle& title, const Metagame::IPlayerShopCacheReadonly::Packs& packs,
                       const char* textKey, int64_t example, bool isGems);
    std::string GetPromotionTime() const;
    void UpdateMarks();
    void UpdateTabItemView();
    std::string DescribeNews() const;
    void OnSectionChanged();

    void ConsumableClicked(const UIShopConsumableInfo& string);
    void PackClicked(Currency::Kind kind, const UIShopCurrencyInfo& pack, const UIShopCurrencyViewCell& cell);
    void BuyGems(const UIShopCurrencyInfo& pack, const UIShopCurrencyViewCell& cell);

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    const std::unique_ptr<Metagame::ShopClient> shop;
    // Stands above the monitor, so it is built before it and destroyed after it.
    Platform::CoroutineUtil routines;
    const std::unique_ptr<Monitoring::IGameMonitor> monitor;
    // May be empty, unlike the titles below, which are references and must be bound in the
    // constructor.
    Platform::Ref<UIShopSectionTitle> passTitle;
    UIShopConsumableViewController& strings;
    // The & is needed before each name; without the second, coins would be an object and not a
    // reference.
    Currency &gems, &coins;
    UIShopSectionTitle &stringsTitle, &gemsTitle, &coinsTitle;
    // No value is a state of its own, different from four times false.
    std::optional<std::array<bool, 4>> promotions;  // that are on show
    bool isShown = false;
    // Declared last, so they are destroyed first, while the members above still exist.
    Platform::Subscription purse, products;
};

}  // namespace Marrowvale
