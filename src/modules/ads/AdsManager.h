#pragma once

#include "metagame/clients/BackendClient.h"
#include "modules/ads/GoogleAdMobManager.h"

namespace Marrowvale {

// What players get for watching a video. One video at a time, whoever asks for it.
class AdsManager final : public Metagame::BackendClient, public Platform::Tracked {
public:
    // The keys of the texts that say why there was no reward.
    static constexpr const char* AnotherIsWaiting = "waiting_for_video_response";
    static constexpr const char* NothingToShow = "failed_to_load_video_ad";
    static constexpr const char* NotCompleted = "failed_to_complete_video_ad";
    using Error = std::function<void(const std::string& key, const std::string& code)>;

    explicit AdsManager(Services services);

    bool CanGetFreeCoins(int64_t) const { return false; }
    // So many strings are owned.
    bool CanGetFreeStrings(int32_t strings) const;
    // These have limits of their own, which the shop's cache counts.
    bool CanGetStoreSoftAds() const;
    bool CanGetStoreHardAds() const;
    bool CanGetLoseMatchAds() const;
    bool CanWatchVideo() const { return Provider().IsReady(); }

    // These two give the reward also when there is no video. The back-end counts them.
    void GetFreeCoins(Metagame::Success<int32_t /*coins*/, int32_t /*remaining*/> success, Error error);
    void GetFreeStrings(
        Metagame::Success<const std::string& /*id*/, int32_t /*quantity*/, int32_t /*remaining*/> success, Error error);
    // Whoever asks claims the reward himself.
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
    // Without its own way when there is no video, that is an error.
    void Watch(std::function<void()> onReward, Error error, std::function<void()> onNoAd = {});
    template <class Read, class Success>
    void Claim(const char* route, boost::json::object body, Read read, Success success, Error error);

    const Platform::Subscription status;
};

}  // namespace Marrowvale
