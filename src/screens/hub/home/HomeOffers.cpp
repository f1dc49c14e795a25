#include "screens/hub/home/HomeOffers.h"

#include "core/util/NumberText.h"
#include "metagame/caches/CacheCollection.h"
#include "model/download/ConfigCollection.h"
#include "modules/ads/AdsManager.h"
#include "platform/scene/WhileAlive.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/services/MenuMusic.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Platform::WhileAlive;

HomeOffers::HomeOffers(UIViewControllerFactory& screens, UIMainHubViewController& hub, Places given)
    : screens(screens), hub(hub), places(std::move(given)) {
    clicks.push_back(places.freeCoins->onClick.Add([this] { WatchCoinsVideo(); }));
    clicks.push_back(places.freeStrings->onClick.Add([this] { WatchStringsVideo(); }));
}

void HomeOffers::SetupPromotionActivityButton() {
    const auto& caches = screens.services.caches;
    const auto& promotions = caches.PromotionsCache;
    const auto& recharge = caches.PlayerRechargePromotionCache;
    const auto addPage = [&](PromotionActivity activity, const auto& data, std::function<bool()> isRunning,
                             const std::string& title, const char* picture, const char* name) {
        if (!isRunning()) return;
        AddPromotion({activity, title, data->EndDate, std::move(isRunning), picture}, name,
                     [this, activity] { hub.Presenter().PresentPromotionScrollerPopup(activity, true); });
    };
    const auto& currency = promotions.CurrencyPromotionData();
    const std::string percent = currency ? Utils::FormatNumber(currency->RewardMultiplier * 100.0f) + "%" : "";
    addPage(
        PromotionActivity::CurrencyPromotion, currency,
        [&promotions] { return promotions.IsCurrencyPromotionAvailable(); },
        screens.Say("currency_promotion", {percent}), "gem", "CurrencyPromotion");
    addPage(
        PromotionActivity::ShopDiscount, promotions.ShopDiscountPromotionData(),
        [&promotions] { return promotions.IsShopDiscountPromotionActive(); }, screens.Say("shop_half_price_title"),
        "string-thunder", "ShopDiscountPromotion");
    addPage(
        PromotionActivity::UpgradePromotion, promotions.LineupDiscountPromotionData(),
        [&promotions] { return promotions.IsLineupDiscountPromotionActive(); }, screens.Say("upgrade_promotion"),
        "cards", "UpgradePromotion");
    if (recharge.IsPlayerRechargePromotionAvailable()) {
        AddPromotion({PromotionActivity::CumulativeRecharge, screens.Say("cumulative_recharge"),
                      screens.services.configs.PlayerRechargePromotionConfig.EndAt(),
                      [&recharge] { return recharge.IsPlayerRechargePromotionAvailable(); }, "gift"},
                     "RechargePromotion", [this] { hub.Presenter().PresentCumulativeRechargeScroll(false); });
    }
    addPage(
        PromotionActivity::ShopGetMorePromotion, promotions.ShopGetMorePromotionData(),
        [&promotions] { return promotions.IsShopGetMorePromotionActive(); }, screens.Say("grip_pack_100_offers"),
        "string-spring", "ShopGetMorePromotion");
    const bool hasAny = !places.promotions->windowContent->Children().empty();
    places.promotions->Object().SetActive(hasAny);
}

void HomeOffers::AddPromotion(UIPromotionActivityIconViewController::Promotion promotion,
                              const std::string& activityName, std::function<void()> show) {
    auto& icon = UI::Framework::Of(screens.services.engine)
                     .Create<UIPromotionActivityIconViewController>("PromotionActivityIconPrefab", screens.services,
                                                                    std::move(promotion));
    icon.GetView().Object().SetParent(*places.promotions->windowContent);
    clicks.push_back(icon.Clicked.Add([this, activityName, show = std::move(show)](const std::string& location) {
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
