#include "modules/ads/AdsManager.h"

#include "core/device/PlayerProfile.h"
#include "core/tasks/MainThreadDispatcher.h"
#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"
#include "platform/scene/WhileAlive.h"

namespace Marrowvale {

using boost::json::object;
using Metagame::ClientServices;
using Platform::WhileAlive;

namespace {

constexpr const char* VideoWatched = "metagame.gameAdsHandler.videoWatched";

AdsManager::Error OrSilence(AdsManager::Error error) {
    return error ? std::move(error) : [](const std::string&, const std::string&) {};
}

}  // namespace

AdsManager::AdsManager(Services given)
    : BackendClient(std::move(given)), status(Provider().OnAdStatusChanged.Add([this](bool isReady) {
          MainThreadDispatcher::Of(services->engine).Dispatch(WhileAlive(this, [this, isReady] {
              AdStatusChanged(isReady);
          }));
      })) {}

bool AdsManager::CanGetFreeStrings(int32_t strings) const {
    const auto& remote = services->configuration.RemoteConfiguration();
    return HasFinishedTutorial() && Caches().PlayerCache.RemainingAdsVideos() > 0 &&
           strings < remote.TotalStringsThreshold && remote.MinMatchesToShowAds >= 0 &&
           Caches().PlayerCache.TotalMatches() >= remote.MinMatchesToShowAds;
}

bool AdsManager::HasFinishedTutorial() const { return Caches().TutorialCache.HasFinishedTutorial(); }

bool AdsManager::CanGetStoreSoftAds() const {
    return HasFinishedTutorial() && services->configuration.RemoteConfiguration().StoreSoftAds.Enabled;
}

bool AdsManager::CanGetStoreHardAds() const {
    return HasFinishedTutorial() && services->configuration.RemoteConfiguration().StoreHardAds.Enabled;
}

bool AdsManager::CanGetLoseMatchAds() const {
    return HasFinishedTutorial() && services->configuration.RemoteConfiguration().LoseMatchAds.Enabled &&
           CanWatchVideo();
}

void AdsManager::Watch(std::function<void()> onReward, Error given, std::function<void()> onNoAd) {
    const Error error = OrSilence(std::move(given));
    auto& preferences = ServiceOf<VolatilePreferences>(services->engine);
    if (preferences.WaitingForVideoResponse) return error(AnotherIsWaiting, "");
    preferences.WaitingForVideoResponse = true;
    // If there is no video, Show returns false, but still calls onResult later. Ignore that later call.
    const auto isShown = std::make_shared<bool>(true);
    // The game can restart while the video is running. In this case, don't call the callbacks, because the objects that
    // they use no longer exist.
    const auto tell = WhileAlive(this, [onReward = std::move(onReward), error](ShowResult result) {
        if (result != ShowResult::Finished) return error(NotCompleted, "");
        if (onReward) onReward();
    });
    const auto onResult = [&preferences, isShown, tell](ShowResult result) {
        if (!*isShown) return;
        preferences.WaitingForVideoResponse = false;
        tell(result);
    };
    if (Provider().Show(onResult)) return;
    *isShown = false;
    preferences.WaitingForVideoResponse = false;
    onNoAd ? onNoAd() : error(NothingToShow, "");
}

template <class Read, class Success>
void AdsManager::Claim(const char* route, object body, Read read, Success success, Error error) {
    body["accessToken"] = services->account->AccessToken();
    Send(route, std::move(body), std::move(read), std::move(success),
         IgnoreConnectionLoss([error = OrSilence(std::move(error))](const std::string& code, const object&) {
             error(NotCompleted, code);
         }),
         {.ErrorHandlingStrategy = Metagame::ErrorHandlingStrategy::Recover});
}

void AdsManager::GetFreeCoins(Metagame::Success<int32_t, int32_t> success, Error error) {
    const auto claim = [this, success = std::move(success), error] {
        Claim(
            VideoWatched, {{"adsPlacementType", "freeCoinsVideoAds"}},
            [](ClientServices& at, const object& reply) {
                const auto coins = Utils::Get<int32_t>(reply, "softCurrencyDelta");
                const auto remaining = Utils::Get<int32_t>(reply, "remainingVideos");
                at.caches->PlayerCache.SetRemainingAdsVideos(remaining);
                at.caches->PlayerCache.AddSoftCurrency(coins);
                return std::tuple(coins, remaining);
            },
            success, error);
    };
    Watch(claim, error, claim);
}

void AdsManager::GetFreeStrings(Metagame::Success<const std::string&, int32_t, int32_t> success, Error error) {
    const auto claim = [this, success = std::move(success), error] {
        Claim(
            VideoWatched, {{"adsPlacementType", "freeStringsVideoAds"}},
            [](ClientServices& at, const object& reply) {
                const auto id = Utils::Get<std::string>(reply, "stringId");
                const auto quantity = Utils::Get<int32_t>(reply, "stringQuantity");
                const auto remaining = Utils::Get<int32_t>(reply, "remainingVideos");
                at.caches->PlayerCache.SetRemainingAdsVideos(remaining);
                at.caches->PlayerInventoryCache.EarnItem(id, quantity);
                return std::tuple(id, quantity, remaining);
            },
            success, error);
    };
    Watch(claim, error, claim);
}

void AdsManager::SpeedUpBag(int32_t bagIndex) {
    const Error error =
        WhileAlive(this, [this](const std::string& key, const std::string& code) { SpeedUpBagError(key, code); });
    const Metagame::Success<int32_t, int32_t, int32_t> success = WhileAlive(
        this, [this](int32_t minutes, int32_t forBag, int32_t today) { SpeedUpBagSuccess(minutes, forBag, today); });
    const auto claim = [this, bagIndex, success, error] {
        Claim(
            "metagame.gameAdsHandler.speedUpVideoWatched",
            {{"adsPlacementType", "bagSpeedUpVideoAds"}, {"chestIndex", bagIndex}},
            [](ClientServices&, const object& reply) {
                return std::tuple(Utils::Get<int32_t>(reply, "speedUpInMinutes"),
                                  Utils::Get<int32_t>(reply, "chestRemaining"),
                                  Utils::Get<int32_t>(reply, "dailyRemaining"));
            },
            success, error);
    };
    Watch(claim, error);
}

}  // namespace Marrowvale
