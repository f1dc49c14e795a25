#pragma once

#include <array>
#include <list>
#include <optional>

#include "core/tasks/Singleton.h"
#include "modules/ads/GoogleAdMobRewardedAd.h"

namespace Marrowvale {

enum class ShowResult {
    Failed,
    Closed,  // the player closed the video too early to get the reward
    Finished,
};

// Loads rewarded videos in advance, one for each price level, and shows the most valuable one. Call Init first.
class GoogleAdMobManager : public AutoCreateManager<GoogleAdMobManager> {
public:
    using OnResult = std::function<void(ShowResult)>;

    // Asks for the player's consent, if this is required, and then starts to load videos.
    void Init(std::shared_ptr<IRewardedAdNetwork> network, int32_t checkIntervalMinutes = 5,
              int32_t timeoutMinutes = 50);
    bool Inited() const { return inited; }

    bool IsReady() const { return inited && GetBestRewardedAd(); }
    // Shows a video. Returns false if there is none. In both cases, onResult is called later.
    bool Show(OnResult onResult);
    Platform::Event<bool /*isReady*/> OnAdStatusChanged;

    // Asks for the player's consent. hasForm is true if there is a form in which the player can change their choice
    // later.
    void InitializeGoogleMobileAdsConsent(std::function<void(bool hasForm)> onDone = {});
    bool HasPrivacyOptionsForm() const { return network && network->HasConsentForm(); }
    void ShowPrivacyOptionsForm();
    void OpenAdInspector();
    void ResetConsent();

    void OnFrame() override { CheckRewardedAds(false); }

private:
    struct Pooled {
        std::unique_ptr<GoogleAdMobRewardedAd> ad;
        std::vector<Platform::Subscription> subscriptions;
    };

    void InitializeGoogleMobileAds();
    void CheckRewardedAds(bool forced);
    void CheckTimeout();
    void CreateRewardedAd(const std::string& adUnitId);
    void RemoveRewardedAd(const GoogleAdMobRewardedAd& ad);
    GoogleAdMobRewardedAd* GetBestRewardedAd() const;
    GoogleAdMobRewardedAd* FindReadyRewardAd(const std::string& adUnitId) const;
    void NotifyRewardedAdResult(ShowResult result);

    std::shared_ptr<IRewardedAdNetwork> network;
    int32_t checkIntervalMinutes = 5, timeoutMinutes = 50;
    std::optional<DateTime> nextCheckTime;
    bool isInitializing = false, inited = false;
    bool rewardAvailable = false;
    OnResult onResult;
    std::list<Pooled> rewardedAds;
};

}  // namespace Marrowvale
