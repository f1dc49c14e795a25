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

// Keeps videos at hand, one for each price level, and shows the best. Whoever starts the program hands in the network;
// without one there is never a video.
class GoogleAdMobManager : public AutoCreateManager<GoogleAdMobManager> {
public:
    using OnResult = std::function<void(ShowResult)>;

    // Asks for the player's consent first, if he must be asked.
    void Init(std::shared_ptr<IRewardedAdNetwork> network, int32_t checkIntervalMinutes = 5,
              int32_t timeoutMinutes = 50);
    bool Inited() const { return inited; }

    bool IsReady() const { return inited && GetBestRewardedAd(); }
    // False when there is none. The result comes later, also then, and to this callback alone.
    bool Show(OnResult onResult);
    Platform::Event<bool /*isReady*/> OnAdStatusChanged;

    // The callback hears whether the player has a form in which he may change his mind.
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
