#pragma once

#include <functional>
#include <memory>
#include <string>

#include "platform/loop/Event.h"

namespace Marrowvale {

// A rewarded video that has been loaded. It can be shown only once.
class IRewardedAd {
public:
    virtual ~IRewardedAd() = default;
    virtual bool CanShow() const = 0;
    // Calls onReward when the player has watched enough to earn the reward.
    virtual void Show(std::function<void()> onReward) = 0;
    virtual std::string MediationAdapterClassName() const { return {}; }

    Platform::Event<> Paid;  // fired when the ad has earned money
    Platform::Event<> Opened;
    Platform::Event<> Closed;
    Platform::Event<> FailedToShow;
};

enum class AdConsent { Unknown, Required, NotRequired, Obtained };

// A network that delivers video ads. Callbacks run on the main thread, but never before the called function has
// returned.
class IRewardedAdNetwork {
public:
    virtual ~IRewardedAdNetwork() = default;
    virtual void Initialize(std::function<void(bool success)> onDone) = 0;
    // Loads a video and passes it to onDone, or passes null if there is none.
    virtual void Load(const std::string& adUnitId, std::function<void(std::unique_ptr<IRewardedAd>)> onDone) = 0;

    virtual AdConsent Consent() const = 0;
    virtual bool HasConsentForm() const = 0;
    // Asks the player for consent, if this is required. `error` is empty on success.
    virtual void GatherConsent(std::function<void(const std::string& error)> onDone) = 0;
    virtual void ShowPrivacyOptionsForm(std::function<void(const std::string& error)> onDone) = 0;
    virtual void ResetConsent() = 0;
    virtual void OpenAdInspector() = 0;
};

}  // namespace Marrowvale
