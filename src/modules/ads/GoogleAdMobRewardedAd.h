#pragma once

#include "core/time/DateTime.h"
#include "modules/ads/IRewardedAdNetwork.h"
#include "platform/scene/Ref.h"

namespace Marrowvale {

// Loads one video, and shows it at most once. A loaded video expires after TimeoutMinutes.
class GoogleAdMobRewardedAd : public Platform::Tracked {
public:
    using Now = std::function<DateTime()>;

    GoogleAdMobRewardedAd(IRewardedAdNetwork& network, std::string adUnitId, int32_t timeoutMinutes, Now now)
        : RewardedAdUnitId(std::move(adUnitId)),
          TimeoutMinutes(timeoutMinutes),
          network(network),
          now(std::move(now)) {}

    const std::string RewardedAdUnitId;
    const int32_t TimeoutMinutes;

    void Load();
    bool Show();
    bool IsReady() const { return ad && ad->CanShow() && !playing; }
    bool Playing() const { return playing; }
    DateTime TimeoutTime() const { return timeoutTime; }

    Platform::Event<> OnAdLoaded, OnAdOpening, OnUserEarnedReward, OnAdClosed;
    Platform::Event<const std::string& /*adapter*/, const std::string& /*message*/> OnAdFailedToLoad;
    Platform::Event<const std::string& /*message*/> OnAdFailedToShow;

private:
    void Accept(std::unique_ptr<IRewardedAd> loaded);

    IRewardedAdNetwork& network;
    const Now now;
    std::unique_ptr<IRewardedAd> ad;
    std::vector<Platform::Subscription> subscriptions;
    DateTime timeoutTime;
    bool playing = false;
};

}  // namespace Marrowvale
