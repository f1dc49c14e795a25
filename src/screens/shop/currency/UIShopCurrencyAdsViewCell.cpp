#include "screens/shop/currency/UIShopCurrencyAdsViewCell.h"

#include "match/building/MatchServices.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "model/text/MetagameUtil.h"
#include "modules/ads/AdsManager.h"
#include "platform/scene/WhileAlive.h"
#include "screens/shop/ShopTexts.h"
#include "screens/shop/wallet/FlyOrigin.h"
#include "screens/shop/wallet/IUIWalletViewController.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

void UIShopCurrencyAdsViewCell::Setup(const ScreenServices& services, int32_t count, int32_t limit, int32_t amount,
                                      bool adReady) {
    const bool isLeft = count < limit;
    countLabel->SetText(
        services.texts.GetLocalizedString("ad_watch_chance", {std::to_string(count), std::to_string(limit)}));
    limitReachedPanel->SetActive(!isLeft);
    watchVideoBtn->Object().SetActive(isLeft);
    tip->SetActive(isLeft && adReady);
    moneyNum->SetText(GroupedNumber(amount));
}

void UIShopCurrencyAdsViewCell::TimePress(const ScreenServices& services, int64_t totalSeconds) {
    if (std::exchange(lastTotalSeconds, totalSeconds) == totalSeconds) return;
    const std::string time =
        Metagame::MetagameUtil::PrettyStringFromSeconds(std::chrono::seconds(totalSeconds), services.texts);
    timeLabel->SetText(services.texts.GetLocalizedString("rest_in", {time}));
}

ShopVideos::ShopVideos(UIViewControllerFactory& screens, StoreAds kind, UIShopCurrencyAdsViewCell& cell,
                       IUICurrencyAnimator& wallet, std::function<void()> onChanged)
    : screens(screens),
      kind(kind),
      cell(cell),
      wallet(wallet),
      onChanged(std::move(onChanged)),
      shop(screens.services.clients.CreateMetagameShopClient()),
      frames(cell.Updated.Add([this] { OnFrame(); })),
      taps(cell.watchVideoBtn->onClick.Add([this] { WatchVideo(); })),
      readiness(screens.services.ads.AdStatusChanged.Add([this](bool) { this->onChanged(); })) {
    UpdateAds();
}

const Utils::StoreCurrencyAds& ShopVideos::Terms() const {
    const auto& remote = screens.services.match.configuration.RemoteConfiguration();
    return kind == StoreAds::Soft ? remote.StoreSoftAds : remote.StoreHardAds;
}

bool ShopVideos::IsVideoEnable(const ScreenServices& services, StoreAds kind) {
    const AdsManager& ads = services.ads;
    return kind == StoreAds::Soft ? ads.CanGetStoreSoftAds() : ads.CanGetStoreHardAds();
}

bool ShopVideos::CanWatchVideo(const ScreenServices& services, StoreAds kind) {
    auto& cache = services.caches.PlayerShopCache;
    // Players may watch only a few videos until a countdown ends. The number of watched videos is then reset, but only
    // while the shop is open. So once the countdown has ended, ignore the limit, because this number can be outdated.
    return IsVideoEnable(services, kind) &&
           (!cache.StoreAdsLimitReached(kind) || cache.StoreAdsExpirationTime(kind) <= services.caches.Clock.Now());
}

bool ShopVideos::CanShowTip() const {
    return CanWatchVideo(screens.services, kind) && screens.services.ads.CanWatchVideo();
}

bool ShopVideos::HasNews() const {
    const auto& cache = screens.services.caches.PlayerShopCache;
    const bool isSeen = kind == StoreAds::Soft ? cache.HasSeenClickWatchCoins() : cache.HasSeenClickWatchGem();
    return CanShowTip() && !isSeen;
}

void ShopVideos::MarkSeen(bool isSeen) {
    auto& cache = screens.services.caches.PlayerShopCache;
    kind == StoreAds::Soft ? cache.MarkSeenClickWatchCoins(isSeen) : cache.MarkSeenClickWatchGem(isSeen);
}

void ShopVideos::UpdateAds() {
    const Utils::StoreCurrencyAds& terms = Terms();
    cell.Object().SetActive(terms.Enabled);
    cell.Setup(screens.services, screens.services.caches.PlayerShopCache.StoreAdsCount(kind), terms.AdsLimit,
               kind == StoreAds::Soft ? terms.SoftReward() : terms.HardReward(), screens.services.ads.CanWatchVideo());
}

// Updates the countdown, which shows when the number of watched videos will be reset. Before the player has watched the
// first video, the countdown shows the full interval.
void ShopVideos::OnFrame() {
    auto& caches = screens.services.caches;
    auto& cache = caches.PlayerShopCache;
    if (cache.RefreshStoreAdsCountIfNeed(kind)) {
        MarkSeen(false);
        onChanged();
    }
    const int64_t left = cache.StoreAdsExpirationTime(kind) - caches.Clock.Now();
    cell.TimePress(screens.services, left > 0 ? left : Terms().AdsIntervalSeconds);
}

void ShopVideos::WatchVideo() {
    screens.services.ads.StoreAdReward(
        Platform::WhileAlive(this, [this] { Claim(); }),
        Platform::WhileAlive(this, [this](const std::string&, const std::string&) {
            onChanged();
            screens.services.wireframe.ShowMessage(screens.Say("alert_no_video_available"));
        }));
}

void ShopVideos::Claim() {
    screens.services.caches.PlayerShopCache.IncrementStoreAdsCount(kind);
    onChanged();
    const bool isSoft = kind == StoreAds::Soft;
    shop->ClaimCommonReward(isSoft ? Metagame::ShopClient::CommonRewardsTag_StoreSoftAds
                                   : Metagame::ShopClient::CommonRewardsTag_StoreHardAds,
                            Platform::WhileAlive(this, [this, isSoft](const Metagame::PurchaseReward& reward) {
                                onChanged();
                                const Platform::Vector2 origin = FlyOrigin(cell.GetRect());
                                if (isSoft) {
                                    wallet.RunCoinsAnimation(reward.PackReward.SoftCurrency, origin, {});
                                } else {
                                    wallet.RunGemsAnimation(reward.PackReward.HardCurrency, origin, {});
                                }
                                screens.services.analytics.WatchedStoreAds(isSoft ? "Soft" : "Hard", reward.PackReward);
                            }));
}

}  // namespace Marrowvale
