#include "screens/hub/home/HomeOffers.h"

#include "metagame/caches/CacheCollection.h"
#include "model/download/ConfigCollection.h"
#include "modules/ads/AdsManager.h"
#include "platform/loop/Engine.h"
#include "platform/scene/WhileAlive.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/services/MenuMusic.h"
#include "screens/shop/ShopTexts.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Platform::WhileAlive;

HomeOffers::HomeOffers(UIViewControllerFactory& screens, UIMainHubViewController& hub, Places given)
    : screens(screens), hub(hub), places(std::move(given)) {
    clicks.push_back(places.freeCoins->onClick.Add([this] { WatchCoinsVideo(); }));
    clicks.push_back(places.freeStrings->onClick.Add([this] { WatchStringsVideo(); }));
    clicks.push_back(screens.services.engine.onFrame.Add([this] { CheckPromotions(); }));
    CheckPromotions();
}

HomeOffers::Ends HomeOffers::EndsOfPromotions() const {
    const auto& caches = screens.services.caches;
    const auto& promotions = caches.PromotionsCache;
    const auto end = [](bool isRunning, const auto& promotion) { return isRunning ? promotion->EndDate : DateTime(); };
    const auto& track = screens.services.configs.PlayerRechargePromotionConfig;
    return {end(promotions.IsCurrencyPromotionAvailable(), promotions.CurrencyPromotionData()),
            end(promotions.IsShopDiscountPromotionActive(), promotions.ShopDiscountPromotionData()),
            end(promotions.IsLineupDiscountPromotionActive(), promotions.LineupDiscountPromotionData()),
            caches.PlayerRechargePromotionCache.IsPlayerRechargePromotionAvailable() ? track.EndAt() : DateTime(),
            end(promotions.IsShopGetMorePromotionActive(), promotions.ShopGetMorePromotionData())};
}

// Rebuilds the icons of the promotions if a promotion has started or ended since the last call.
void HomeOffers::CheckPromotions() {
    const Ends ends = EndsOfPromotions();
    if (std::exchange(shownEnds, ends) == ends) return;
    icons.clear();
    const auto& children = places.promotions->windowContent->Children();
    while (!children.empty()) children.front()->DestroyNow();
    ShowPromotions(ends);
    places.promotions->Object().SetActive(!icons.empty());
    places.promotions->SetEnabled(true);
    places.promotions->SetUp();
}

void HomeOffers::ShowPromotions(const Ends& ends) {
    using enum PromotionActivity;
    auto add = [&, end = ends.begin()](PromotionActivity activity, const std::string& title, const char* picture,
                                       const char* name) mutable {
        const DateTime endTime = *end++;
        if (endTime == DateTime()) return;
        const auto show = [this, activity] {
            activity == CumulativeRecharge ? hub.Presenter().PresentCumulativeRechargeScroll(false)
                                           : hub.Presenter().PresentPromotionScrollerPopup(activity, true);
        };
        AddPromotion({activity, title, endTime, picture}, name, show);
    };
    const auto& currency = screens.services.caches.PromotionsCache.CurrencyPromotionData();
    const std::string percent = currency ? PercentText(screens.services.texts, "", currency->RewardMultiplier) : "";
    add(CurrencyPromotion, screens.Say("currency_promotion", {percent}), "gem", "CurrencyPromotion");
    add(ShopDiscount, screens.Say("shop_half_price_title"), "string-thunder", "ShopDiscountPromotion");
    add(UpgradePromotion, screens.Say("upgrade_promotion"), "cards", "UpgradePromotion");
    add(CumulativeRecharge, screens.Say("cumulative_recharge"), "gift", "RechargePromotion");
    add(ShopGetMorePromotion, screens.Say("grip_pack_100_offers"), "string-spring", "ShopGetMorePromotion");
}

void HomeOffers::AddPromotion(UIPromotionActivityIconViewController::Promotion promotion,
                              const std::string& activityName, std::function<void()> show) {
    auto& icon = UI::Framework::Of(screens.services.engine)
                     .Create<UIPromotionActivityIconViewController>("PromotionActivityIconPrefab", screens.services,
                                                                    std::move(promotion));
    icon.GetView().Object().SetParent(*places.promotions->windowContent);
    icons.push_back(icon.Clicked.Add([this, activityName, show = std::move(show)](const std::string& location) {
        screens.services.analytics.ClickedPromotionActivityIconButton(location, activityName);
        show();
    }));
}

void HomeOffers::SetupFreeRewards() {
    const auto& caches = screens.services.caches;
    const auto& ads = screens.services.ads;
    const bool hasCoins = ads.CanGetFreeCoins(caches.PlayerCache.SoftCurrency());
    const bool hasStrings = !hasCoins && ads.CanGetFreeStrings(caches.PlayerInventoryCache.StringsCount());
    places.freeCoins->Object().SetActive(hasCoins);
    const bool appears = hasStrings && !places.freeStrings->Object().IsActive();
    places.freeStrings->Object().SetActive(hasStrings);
    constexpr int32_t Quantity = 10;
    if (appears) {
        screens.services.analytics.SendFreeStringsBannerShow("Main Screen",
                                                             Metagame::ItemConfigCollection::RookieStringId, Quantity);
    }
}

void HomeOffers::SilenceMusic(bool silent) {
    ServiceOf<Audio::MetagamePlayer>(screens.services.engine).SetMusicVolume(silent ? 0.0f : 1.0f, 0.0f);
}

void HomeOffers::WatchCoinsVideo() {
    SilenceMusic(true);
    screens.services.analytics.ClickedGetFreeCoins();
    const auto success = [this](int32_t coins, int32_t remaining) {
        SilenceMusic(false);
        screens.services.wireframe.ShowMessage(screens.Say("popup_missing_gold_description", {std::to_string(coins)}));
        screens.services.analytics.CoinsVariation(coins, "Ads");
        const Platform::Vector3 origin = places.freeCoins->Object().transform.Position();
        hub.Wallet().RunCoinsAnimation(coins, {origin.x, origin.y}, {});
        remaining > 0 ? SetupFreeRewards() : places.freeCoins->Object().SetActive(false);
    };
    const auto failure = [this](const std::string& key, const std::string& code) {
        Refuse(*places.freeCoins, key, code);
    };
    screens.services.ads.GetFreeCoins(WhileAlive(&hub, success), WhileAlive(&hub, failure));
}

void HomeOffers::WatchStringsVideo() {
    SilenceMusic(true);
    screens.services.analytics.ClickedGetFreeStrings();
    const auto success = [this](const std::string& id, int32_t quantity, int32_t remaining) {
        SilenceMusic(false);
        screens.services.wireframe.ShowMessage(screens.Say("popup_strings_description", {std::to_string(quantity)}));
        screens.services.analytics.SendFreeStringsBannerClick("Ads", id, quantity);
        screens.services.analytics.SendCardVar("Ads");
        remaining > 0 ? SetupFreeRewards() : places.freeStrings->Object().SetActive(false);
    };
    const auto failure = [this](const std::string& key, const std::string& code) {
        Refuse(*places.freeStrings, key, code);
    };
    screens.services.ads.GetFreeStrings(WhileAlive(&hub, success), WhileAlive(&hub, failure));
}

void HomeOffers::Refuse(Platform::Button& button, const std::string& key, const std::string& code) {
    constexpr const char* TooManyRequests = "TEN-429";
    SilenceMusic(false);
    screens.services.wireframe.ShowMessage(screens.Say(key));
    code == TooManyRequests ? button.Object().SetActive(false) : SetupFreeRewards();
}

}  // namespace Marrowvale
