/*
 * Assembles the shop page from its sections and keeps their titles, their buttons and the hub's
 * tab in step with the caches. ShowPromotions() is the widest refresh: it rewrites the titles,
 * then calls UpdateCells(), which ends in UpdateMarks(), and finally UpdateTabItemView(). It runs
 * when PriceWatch sees new terms or CheckGift() sees the gift's state change. A change in the
 * player cache goes straight to the tab, and newly loaded products go to the gem cells. Taps on
 * coin packs open a popup, while taps on gem packs start the purchase here.
 */
#include "screens/shop/page/UIShopViewController.h"

#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "metagame/clients/shop/Rewards.h"
#include "model/text/MetagameUtil.h"
#include "modules/monitoring/MonitorManager.h"
#include "platform/scene/WhileAlive.h"
#include "screens/cards/CardScreens.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/passes/PassScreens.h"
#include "screens/shop/ShopScreens.h"
#include "screens/shop/ShopTexts.h"
#include "screens/shop/wallet/FlyOrigin.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

// Members are initialised in the order in which the header declares them, and later ones use
// earlier ones: the frame monitor takes `routines`, the sections take `screens` and `hub`, and the
// titles take the sections' views. The subscriptions and `prices` come last because their
// callbacks use sections and titles. This also means that they are destroyed first.
UIShopViewController::UIShopViewController(UIShopView& view, UIViewControllerFactory& screens,
                                           const HubPageRequest<HubTab::Shop>& request)
    : ViewControllerImplementation(view),
      screens(screens),
      hub(request.hub),
      shop(screens.services.clients.CreateMetagameShopClient()),
      routines(view),
      fpsMonitor(Monitoring::MonitorManager::CreateHistogramMonitor(GetEngine(), routines, screens.services.analytics)),
      viewOpenMonitor(Monitoring::MonitorManager::CreateOpenViewDurationMonitor(screens.services.analytics)),
      strings(UI::Framework::Of(GetEngine())
                  .Create<UIShopConsumableViewController>("ShopConsumableView", screens.services,
                                                          [this](const auto& string) { ConsumableClicked(string); })),
      gems(CreateCurrencySection("ShopGemsView", Currency::Kind::Hard)),
      coins(CreateCurrencySection("ShopCoinsView", Currency::Kind::Soft)),
      cards(UI::Framework::Of(GetEngine())
                .Create<UIShopItemCardsViewController>("ShopItemCardsView", screens, hub, hub.Wallet(), *view.flight)),
      stringsTitle(view.AddSection(strings.GetView(), screens.Say("shop_section_strings_title"), "string")),
      gemsTitle(view.AddSection(gems.GetView(), screens.Say("shop_section_gems_title"), "gem")),
      coinsTitle(view.AddSection(coins.GetView(), screens.Say("shop_section_coins_title"), "coin")),
      cardsTitle(view.AddSection(cards.GetView(), screens.Say("shop_section_cards_title"), "cards")),
      purse(screens.services.caches.PlayerCache.AddCacheObserverCallback([this](const auto&) { UpdateTabItemView(); })),
      products(shop->LoadedProducts().Add([this] { gems.UpdateCells(); })),
      prices(screens.services, [this] { ShowPromotions(); }) {
    cardsTitle.RefreshClockCallback = [this] {
        // `this->` is needed here and below, because the constructor's parameter `screens` hides
        // the member of the same name, and the lambda captures only `this`.
        const Metagame::IPlayerShopCacheReadonly& cache = this->screens.services.caches.PlayerShopCache;
        return this->screens.Say("rest_in", {TimeText(cache.TimeLeft())});
    };
    CheckPass();
    Subscribe(view.SectionChanged, [this] { OnSectionChanged(); });
    Subscribe(view.Updated, [this] {
        CheckPass();
        CheckGift();
    });
}

// If the login pass is for sale and has no section in the shop yet, adds one at the top. The section is removed when
// the pass ends or has been bought. Runs every frame, because a new pass starts each week, even while the shop is open.
void UIShopViewController::CheckPass() {
    const auto& caches = screens.services.caches;
    const auto& pass = caches.PassCardCache.LoginPassCard();
    // A pass whose end equals the current time already counts as over. The test of `passTitle`
    // comes first, so a pass that has its section isn't added again on the next frame.
    if (passTitle || !pass.Enabled || pass.HasExtraReward || pass.EndDate <= caches.Clock.ToDateTime()) return;
    const auto remove = [this] {
        // `passTitle` is assigned only after Create() and AddFirstSection() have returned, so a
        // call before that finds no title and does nothing.
        if (passTitle) TView().RemoveSection(*passTitle);
    };
    passTitle = &TView().AddFirstSection(screens.Create(LoginPassShopRequest{hub, remove}).GetView());
}

UIShopViewController::Currency& UIShopViewController::CreateCurrencySection(const char* viewTemplate,
                                                                            Currency::Kind kind) {
    // Only the kind is fixed when the section is created. The pack and the cell arrive with each
    // tap, so the origin of the flying coins is where the cell is at that moment.
    const auto click = [this, kind](const auto& pack, const auto& cell) {
        kind == Currency::Kind::Soft ? hub.PresentViewController(screens.Create(
                                           ShopConfirmBuyRequest{pack.cellId, hub.Wallet(), FlyOrigin(cell.GetRect())}))
                                     : BuyGems(pack, cell);
    };
    return UI::Framework::Of(GetEngine()).Create<Currency>(viewTemplate, screens, kind, hub.Wallet(), click, [this] {
        UpdateMarks();
    });
}

void UIShopViewController::Present() {
    viewOpenMonitor->Start("Shop");
    fpsMonitor->Start("Shop");
    screens.services.caches.PlayerShopCache.SeenShop();
    // Must be set before UpdateTabItemView(), because DescribeNews() drops the gift's announcement
    // only if the shop is shown.
    isShown = true;
    UpdateTabItemView();
    TView().ScrollToTop();
    strings.Present();
    gems.Present();
    coins.Present();
    cards.Present();
    UpdateMarks();
    hub.Camera().SetCameraActive(false);
    viewOpenMonitor->Complete();
}

void UIShopViewController::Dismiss() {
    // Makes a second Dismiss(), or one without a preceding Present(), do nothing. Otherwise it
    // would switch on the hub's camera and complete the monitor out of turn.
    if (!std::exchange(isShown, false)) return;
    strings.Dismiss();
    cards.Dismiss();
    hub.Camera().SetCameraActive(true);
    fpsMonitor->Complete();
}

void UIShopViewController::UpdateCells() {
    strings.UpdateCells();
    gems.UpdateCells();
    coins.UpdateCells();
    cards.UpdateCells();
    UpdateMarks();
}

// Updates the page when the player has claimed the daily gift, and when the next day brings a new gift.
void UIShopViewController::CheckGift() {
    const bool hasNow = cards.GetFreeGiftState();
    // `hasGift` starts out empty, and an empty optional differs from both true and false, so the
    // first check runs ShowPromotions() and fills in the titles. After that, false followed by
    // false does nothing, while false followed by true refreshes the page.
    if (std::exchange(hasGift, hasNow) != hasNow) ShowPromotions();
}

void UIShopViewController::ShowPromotions() {
    using enum Metagame::PromotionPackType;
    const auto& caches = screens.services.caches;
    const auto& cache = caches.PromotionsCache;
    const bool hasBought = caches.PlayerCache.HasFirstPurchaseGem();
    coinsTitle.UpdateSectionDescription({});
    // Until the first gem purchase, the gem title carries this hint and the currency promotion
    // isn't applied to it below. UpdateMarks() follows the same rule when it chooses between "X2"
    // and the bonus.
    gemsTitle.UpdateSectionDescription(hasBought ? "" : screens.Say("first_double_tips"));
    ShowPromotion(coinsTitle, caches.PlayerShopCache.ShopCoins(), "coin_promotion_tips", false);
    if (hasBought) {
        ShowPromotion(gemsTitle, caches.PlayerShopCache.ShopGems(), "banknote_promotion_tips", true);
    }
    // Cleared first, so that no countdown remains when neither promotion is available any more.
    stringsTitle.RefreshClockCallback = {};
    const auto showEnd = [this](DateTime end) {
        stringsTitle.RefreshClockCallback = [this, end] { return GetPromotionTime(end); };
    };
    if (cache.IsShopDiscountPromotionAvailable(Consumables)) showEnd(cache.ShopDiscountPromotionData()->EndDate);
    // Comes second on purpose of precedence: if both promotions are available, this end time
    // replaces the discount's. UpdateMarks() prefers the get-more text in the same way.
    if (cache.IsShopGetMorePromotionAvailable(Consumables)) showEnd(cache.ShopGetMorePromotionData()->EndDate);
    UpdateCells();
    UpdateTabItemView();
}

void UIShopViewController::ShowPromotion(UIShopSectionTitle& title,
                                         const Metagame::IPlayerShopCacheReadonly::Packs& packs, const char* textKey,
                                         bool isGems) {
    // The old tip and countdown go before the early return, so a promotion that has ended leaves
    // nothing behind on the title.
    title.SetTip({});
    title.RefreshClockCallback = {};
    const auto& cache = screens.services.caches.PromotionsCache;
    if (!cache.IsCurrencyPromotionAvailableByIds(packs)) return;
    const float multiplier = cache.CurrencyPromotionData()->RewardMultiplier;
    const std::string share = PercentText(screens.services.texts, "", multiplier);
    // Finds the largest amount that a single pack gives with the promotion applied. For amounts of
    // 120, 700 and 300, the tip names 700; without packs it stays 0.
    int32_t largest = 0;
    for (const auto& [id, pack] : packs) {
        const int32_t amount = isGems ? pack.Reward.HardCurrency : pack.Reward.SoftCurrency;
        largest = std::max(largest, Metagame::WithCurrencyPromotion(screens.services.caches, id, amount));
    }
    const ShopBuyOneGetOneTipRequest tip{screens.Say("currency_promotion", {share}),
                                         screens.Say(textKey, {share, GroupedNumber(largest)}), isGems};
    // The lambda keeps its own copy of the request, whose texts were completed above. They stay as
    // they are until ShowPromotion() runs again.
    title.SetTip([this, tip] { hub.PresentViewController(screens.Create(tip)); });
    title.RefreshClockCallback = [this, end = cache.CurrencyPromotionData()->EndDate] { return GetPromotionTime(end); };
}

std::string UIShopViewController::GetPromotionTime(DateTime end) const {
    return screens.Say("ends_in") + " " + TimeText(ToEpoch(end) - screens.services.caches.Clock.Now());
}

std::string UIShopViewController::TimeText(int64_t seconds) const {
    // Negative times count as 0. If a promotion ended at second 1000 and the clock is at 1010, the
    // difference of -10 is shown as 0 seconds until the next refresh removes the countdown.
    return Metagame::MetagameUtil::PrettyStringFromSeconds(std::chrono::seconds(std::max<int64_t>(seconds, 0)),
                                                           screens.services.texts);
}

// Updates the labels on the buttons above the page. A button shows the section's discount or bonus. If there is none,
// it shows whether the section has a free video or gift.
void UIShopViewController::UpdateMarks() {
    auto& caches = screens.services.caches;
    const auto& promotion = caches.PromotionsCache;
    const Localization& texts = screens.services.texts;
    // The videos are updated before HasNews() is read below, so that the gift icons use the
    // current state.
    coins.Videos().UpdateAds();
    gems.Videos().UpdateAds();
    // Returns an empty text if the promotion doesn't cover these packs. The button then falls back
    // to its gift icon.
    const auto bonus = [&](const auto& packs) {
        if (!promotion.IsCurrencyPromotionAvailableByIds(packs)) return std::string();
        return PercentText(texts, "+", promotion.CurrencyPromotionData()->RewardMultiplier);
    };
    const std::string discount = DescribeDiscount(promotion, texts), more = DescribeGetMore(promotion);
    stringsTitle.button->SetMarks(false, more.empty() ? discount : more);
    // A discount text takes precedence over the gift icon in the button, so as long as "X2" is
    // shown, a waiting video in the gem section isn't marked.
    gemsTitle.button->SetMarks(gems.Videos().HasNews(), caches.PlayerCache.HasFirstPurchaseGem()
                                                            ? bonus(caches.PlayerShopCache.ShopGems())
                                                            : "X2");
    coinsTitle.button->SetMarks(coins.Videos().HasNews(), bonus(caches.PlayerShopCache.ShopCoins()));
    cardsTitle.button->SetMarks(cards.GetFreeGiftState(), "");
}

void UIShopViewController::OnSectionChanged() {
    // The two checks are independent, so both sections are marked if both are on show.
    // UpdateMarks() has to follow, because it reads what MarkSeen() changes.
    if (TView().IsOnShow(gemsTitle)) gems.Videos().MarkSeen(true);
    if (TView().IsOnShow(coinsTitle)) coins.Videos().MarkSeen(true);
    UpdateMarks();
}

// Returns the first message that applies, from the first-purchase bonus down to the gift. This is
// more than a query: it can use up the day's gift announcement and change `isNew`. An earlier
// return leaves both untouched, so the gift can still be announced once the other messages are
// gone.
std::string UIShopViewController::DescribeNews() {
    auto& caches = screens.services.caches;
    const auto& promotion = caches.PromotionsCache;
    if (!caches.PlayerCache.HasFirstPurchaseGem()) return screens.Say("double_banknote");
    // A multiplier of 0 is skipped, so that the promotions below get their turn instead of a label
    // without a bonus.
    if (promotion.IsCurrencyPromotionAvailable() && promotion.CurrencyPromotionData()->RewardMultiplier != 0.0f)
        return PercentText(screens.services.texts, "", promotion.CurrencyPromotionData()->RewardMultiplier);
    if (promotion.IsShopGetMorePromotionActive()) return screens.Say("double_banknote");
    // `Discount` is the part of the price that remains: 0.75 gives 1 - 0.75 = 0.25, which is shown
    // with a minus sign.
    if (promotion.IsShopDiscountPromotionActive())
        return PercentText(screens.services.texts, "-", 1.0f - promotion.ShopDiscountPromotionData()->Discount);
    // Once a day, announce a waiting gift on the shop's tab. The announcement disappears when the player opens the
    // shop.
    const bool hasGift = caches.PlayerShopCache.HasPendingGift();
    if (hasGift && !caches.PlayerShopCache.HasSeenFirstClickShop()) {
        caches.PlayerShopCache.MarkSeenFirstClickShop();
        isNew = true;
    }
    // `isNew` keeps the announcement alive over later calls, which no longer enter the branch
    // above. It ends when the gift is gone or the shop is shown, and can't return until
    // HasSeenFirstClickShop() is false again. If the shop is already open, the announcement is
    // used up without appearing.
    isNew = isNew && hasGift && !isShown;
    return isNew ? screens.Say("new_label") : "";
}

void UIShopViewController::UpdateTabItemView() {
    auto& tab = *hub.TView().tab.at(static_cast<size_t>(HubTab::Shop));
    const std::string news = DescribeNews();
    news.empty() ? tab.DeactivateMessage() : tab.ActivateMessage(news);
}

void UIShopViewController::ConsumableClicked(const UIShopConsumableInfo& string) {
    hub.PresentViewController(string.IsRookie()
                                  ? screens.Create(ShopBuyRookieConsumableRequest{hub.Wallet()})
                                  : screens.Create(ConsumableInfoRequest{string.cellId, hub.Wallet(), "Shop"}));
}

void UIShopViewController::BuyGems(const UIShopCurrencyInfo& pack, const UIShopCurrencyViewCell& cell) {
    if (!prices.HaveSettled()) return;
    const std::string sku = screens.services.caches.PlayerShopCache.GetSku(pack.cellId);
    // The purchase finishes later, when the cell may have moved or gone. Therefore the SKU and the
    // origin are captured by value now, and the cell itself isn't captured.
    const auto receive = [this, sku, origin = FlyOrigin(cell.GetRect())](const Metagame::PurchaseReward& reward) {
        // The amount comes from the reward that the purchase reports, not from the tapped pack, so
        // the animation and the analytics agree on what was received.
        const int32_t received = reward.PackReward.HardCurrency;
        hub.Wallet().RunGemsAnimation(received, origin, {});
        UpdateMarks();
        screens.services.analytics.BuyGems(sku, "Shop");
        screens.services.analytics.GemsVariation(received, "GemsPackReward");
    };
    shop->BuyItemAtLocation(sku, Platform::WhileAlive(this, receive), Platform::WhileAlive(this, [this] {
                                screens.services.wireframe.ShowMessage(screens.Say("popup_iap_error_description"));
                            }));
}

}  // namespace Marrowvale
