#include "modules/ads/GoogleAdMobRewardedAd.h"

#include "platform/scene/WhileAlive.h"

namespace Marrowvale {

void GoogleAdMobRewardedAd::Load() {
    subscriptions.clear();
    ad.reset();
    network.Load(RewardedAdUnitId, Platform::WhileAlive(this, [this](std::unique_ptr<IRewardedAd> loaded) {
                     Accept(std::move(loaded));
                 }));
}

void GoogleAdMobRewardedAd::Accept(std::unique_ptr<IRewardedAd> loaded) {
    if (!loaded) return OnAdFailedToLoad("", "Failed to load");
    ad = std::move(loaded);
    subscriptions.push_back(ad->Opened.Add([this] { OnAdOpening(); }));
    subscriptions.push_back(ad->Closed.Add([this] { OnAdClosed(); }));
    subscriptions.push_back(ad->FailedToShow.Add([this] { OnAdFailedToShow("Failed to show"); }));
    timeoutTime = now() + std::chrono::minutes(TimeoutMinutes);
    OnAdLoaded();
}

bool GoogleAdMobRewardedAd::Show() {
    if (!IsReady()) return false;
    playing = true;
    ad->Show(Platform::WhileAlive(this, [this] { OnUserEarnedReward(); }));
    return true;
}

}  // namespace Marrowvale
