#include "modules/ads/GoogleAdMobManager.h"

#include <algorithm>

#include "core/config/BuildSettings.h"
#include "core/logging/Logger.h"
#include "core/tasks/MainThreadDispatcher.h"
#include "platform/scene/WhileAlive.h"

namespace Marrowvale {

using Platform::WhileAlive;

void GoogleAdMobManager::Init(std::shared_ptr<IRewardedAdNetwork> given, int32_t checkInterval, int32_t timeout) {
    if (inited) return;
    network = std::move(given);
    checkIntervalMinutes = std::max(checkIntervalMinutes, checkInterval);
    timeoutMinutes = std::max(timeoutMinutes, timeout);
    InitializeGoogleMobileAds();
    InitializeGoogleMobileAdsConsent();
}

void GoogleAdMobManager::InitializeGoogleMobileAdsConsent(std::function<void(bool)> onDone) {
    if (!network) return;
    network->GatherConsent(WhileAlive(this, [this, onDone = std::move(onDone)](const std::string& error) {
        if (!error.empty()) Logger::LogError("[GoogleAdMob] Failed to gather consent with error: {Error}", error);
        InitializeGoogleMobileAds();
        if (onDone) onDone(network->HasConsentForm());
    }));
}

void GoogleAdMobManager::InitializeGoogleMobileAds() {
    const AdConsent consent = network->Consent();
    const bool mayShow = consent == AdConsent::Obtained || consent == AdConsent::NotRequired;
    if (!mayShow || inited || isInitializing) return;
    isInitializing = true;
    network->Initialize(WhileAlive(this, [this](bool success) {
        isInitializing = false;
        if (!success) return Logger::LogError("[GoogleAdMob] Google Mobile Ads initialization failed.");
        inited = true;
        CheckRewardedAds(true);
    }));
}

void GoogleAdMobManager::CheckRewardedAds(bool forced) {
    const DateTime now = DeviceUtcNow();
    if (!inited || (!forced && nextCheckTime && now < *nextCheckTime)) return;
    CheckTimeout();
    for (const std::string& unit : BuildSettings::Current().rewardedAdUnitIds) {
        if (!FindReadyRewardAd(unit)) CreateRewardedAd(unit);
    }
    nextCheckTime = now + std::chrono::minutes(checkIntervalMinutes);
}

void GoogleAdMobManager::CheckTimeout() {
    const DateTime now = DeviceUtcNow();
    rewardedAds.remove_if([&](const Pooled& pooled) {
        return !pooled.ad->Playing() && (!pooled.ad->IsReady() || pooled.ad->TimeoutTime() <= now);
    });
}

void GoogleAdMobManager::CreateRewardedAd(const std::string& adUnitId) {
    Pooled& pooled = rewardedAds.emplace_back();
    pooled.ad = std::make_unique<GoogleAdMobRewardedAd>(*network, adUnitId, timeoutMinutes, DeviceUtcNow);
    GoogleAdMobRewardedAd& ad = *pooled.ad;
    const auto remove = [this, &ad] { RemoveRewardedAd(ad); };
    pooled.subscriptions.push_back(ad.OnAdLoaded.Add([this] { OnAdStatusChanged(IsReady()); }));
    pooled.subscriptions.push_back(ad.OnAdFailedToLoad.Add([remove](const auto&, const auto&) { remove(); }));
    pooled.subscriptions.push_back(ad.OnUserEarnedReward.Add([this] { rewardAvailable = true; }));
    pooled.subscriptions.push_back(ad.OnAdFailedToShow.Add([this, remove](const auto&) {
        remove();
        NotifyRewardedAdResult(ShowResult::Failed);
        CheckRewardedAds(true);
    }));
    pooled.subscriptions.push_back(ad.OnAdClosed.Add([this, remove] {
        remove();
        NotifyRewardedAdResult(rewardAvailable ? ShowResult::Finished : ShowResult::Closed);
        OnAdStatusChanged(IsReady());
        CheckRewardedAds(true);
    }));
    ad.Load();
}

// Removes the ad from the list immediately, but destroys it a little later, because the ad itself might be calling this
// function.
void GoogleAdMobManager::RemoveRewardedAd(const GoogleAdMobRewardedAd& ad) {
    const auto pooled =
        std::ranges::find_if(rewardedAds, [&](const Pooled& candidate) { return candidate.ad.get() == &ad; });
    if (pooled == rewardedAds.end()) return;
    auto removed = std::make_shared<Pooled>(std::move(*pooled));
    rewardedAds.erase(pooled);
    MainThreadDispatcher::Of(GetEngine()).Dispatch([removed] {});
}

GoogleAdMobRewardedAd* GoogleAdMobManager::GetBestRewardedAd() const {
    for (const std::string& unit : BuildSettings::Current().rewardedAdUnitIds) {
        if (auto* ad = FindReadyRewardAd(unit)) return ad;
    }
    return nullptr;
}

GoogleAdMobRewardedAd* GoogleAdMobManager::FindReadyRewardAd(const std::string& adUnitId) const {
    for (const Pooled& pooled : rewardedAds) {
        if (pooled.ad->RewardedAdUnitId == adUnitId && pooled.ad->IsReady()) return pooled.ad.get();
    }
    return nullptr;
}

bool GoogleAdMobManager::Show(OnResult callback) {
    onResult = std::move(callback);
    GoogleAdMobRewardedAd* best = inited ? GetBestRewardedAd() : nullptr;
    if (best && best->Show()) return true;
    NotifyRewardedAdResult(ShowResult::Failed);
    return false;
}

// Clears onResult before the callback runs, because the callback might start another video.
void GoogleAdMobManager::NotifyRewardedAdResult(ShowResult result) {
    rewardAvailable = false;
    if (!onResult) return;
    MainThreadDispatcher::Of(GetEngine()).Dispatch([callback = std::exchange(onResult, nullptr), result] {
        callback(result);
    });
}

void GoogleAdMobManager::ShowPrivacyOptionsForm() {
    if (!network) return;
    network->ShowPrivacyOptionsForm([](const std::string& error) {
        if (!error.empty())
            Logger::LogError("[GoogleAdMob] Failed to show consent privacy form with error: {Error}", error);
    });
}

void GoogleAdMobManager::OpenAdInspector() {
    if (network) network->OpenAdInspector();
}

void GoogleAdMobManager::ResetConsent() {
    if (network) network->ResetConsent();
}

}  // namespace Marrowvale
