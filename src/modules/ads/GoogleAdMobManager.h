#pragma once

#include <array>
#include <list>
#include <optional>

#include "core/tasks/Singleton.h"
#include "modules/ads/GoogleAdMobRewardedAd.h"

namespace Marrowvale {

enum class ShowResult {
    Failed,
    Closed,  // before the reward was earned
    Finished,
};

// Preloads rewarded videos, one for each price level, and shows the most valuable one. No videos are available until
// Init has been called.
class GoogleAdMobManager : public AutoCreateManager<GoogleAdMobManager> {
public:
    using OnResult = std::function<void(ShowResult)>;

    // Asks for the player's consent first, if required, and then starts to load videos.
    void Init(std::shared_ptr<IRewardedAdNetwork> network, int32_t checkIntervalMinutes = 5,
              int32_t timeoutMinutes = 50);
    bool Inited() const { return inited; }

    bool IsReady() const { return inited && GetBestRewardedAd(); }
    // Returns false if there is no video. The callback is called later in any case.
    bool Show(OnResult onResult);
    Platform::Event<bool /*isReady*/> OnAdStatusChanged;

    // Asks for consent. Passes whether there is a form in which the player can change their choice later.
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
