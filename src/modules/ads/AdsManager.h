#pragma once

#include "metagame/clients/BackendClient.h"
#include "modules/ads/GoogleAdMobManager.h"

namespace Marrowvale {

// Shows rewarded videos, and claims the rewards for some of them. Only one video can be shown at a time.
class AdsManager final : public Metagame::BackendClient, public Platform::Tracked {
public:
    // The localization keys of the messages that explain why the player got no reward.
    static constexpr const char* AnotherIsWaiting = "waiting_for_video_response";
    static constexpr const char* NothingToShow = "failed_to_load_video_ad";
    static constexpr const char* NotCompleted = "failed_to_complete_video_ad";
    using Error = std::function<void(const std::string& key, const std::string& code)>;

    explicit AdsManager(Services services);

    bool CanGetFreeCoins(int64_t) const { return false; }
    // Whether the player can watch a video to get racket strings. `strings` is how many they already have.
    bool CanGetFreeStrings(int32_t strings) const;
    // The next three functions don't check whether the player has reached the limit for these videos. PlayerShopCache
    // keeps track of that.
    bool CanGetStoreSoftAds() const;
    bool CanGetStoreHardAds() const;
    bool CanGetLoseMatchAds() const;
    bool CanWatchVideo() const { return Provider().IsReady(); }

    // If no video is available, the next two functions grant the reward anyway. The back-end limits how often.
    void GetFreeCoins(Metagame::Success<int32_t /*coins*/, int32_t /*remaining*/> success, Error error);
    void GetFreeStrings(
        Metagame::Success<const std::string& /*id*/, int32_t /*quantity*/, int32_t /*remaining*/> success, Error error);
    // The next three functions only show the video. The caller must then claim the reward.
    void StoreAdReward(std::function<void()> success, Error error) { Watch(std::move(success), std::move(error)); }
    void LoseMatchAdsReward(std::function<void()> success, Error error) { Watch(std::move(success), std::move(error)); }
    void QuestPassCardPointsDoubleReward(std::function<void()> success, Error error) {
        Watch(std::move(success), std::move(error));
    }
    void WatchAdsPassCard(std::function<void()> success, Error error) { Watch(std::move(success), std::move(error)); }

    void SpeedUpBag(int32_t bagIndex);
    Platform::Event<int32_t /*minutes*/, int32_t /*remaining for the bag*/, int32_t /*remaining today*/>
        SpeedUpBagSuccess;
    Platform::Event<const std::string& /*key*/, const std::string& /*code*/> SpeedUpBagError;

    Platform::Event<bool /*isReady*/> AdStatusChanged;

private:
    GoogleAdMobManager& Provider() const { return *GoogleAdMobManager::Instance(services->engine); }
    bool HasFinishedTutorial() const;
    // Shows a video. If there is none, calls onNoAd, or `error` if onNoAd is empty.
    void Watch(std::function<void()> onReward, Error error, std::function<void()> onNoAd = {});
    template <class Read, class Success>
    void Claim(const char* route, boost::json::object body, Read read, Success success, Error error);

    const Platform::Subscription status;
};

}  // namespace Marrowvale
