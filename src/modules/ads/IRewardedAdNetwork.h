#pragma once

#include <functional>
#include <memory>
#include <string>

#include "platform/loop/Event.h"

namespace Marrowvale {

// A rewarded video that the network has loaded. It is shown once.
class IRewardedAd {
public:
    virtual ~IRewardedAd() = default;
    virtual bool CanShow() const = 0;
    // The callback hears that the player has seen enough of it.
    virtual void Show(std::function<void()> onReward) = 0;
    virtual std::string MediationAdapterClassName() const { return {}; }

    Platform::Event<> Paid;  // by the network, whatever the player has seen
    Platform::Event<> Opened;
    Platform::Event<> Closed;
    Platform::Event<> FailedToShow;
};

enum class AdConsent { Unknown, Required, NotRequired, Obtained };

// Who delivers videos, with the player's consent. It calls back on the main thread, never inside a call.
class IRewardedAdNetwork {
public:
    virtual ~IRewardedAdNetwork() = default;
    virtual void Initialize(std::function<void(bool success)> onDone) = 0;
    // Nothing when there is none.
    virtual void Load(const std::string& adUnitId, std::function<void(std::unique_ptr<IRewardedAd>)> onDone) = 0;

    virtual AdConsent Consent() const = 0;
    virtual bool HasConsentForm() const = 0;
    // Asks the player if he must be asked. The errors are empty when all is well.
    virtual void GatherConsent(std::function<void(const std::string& error)> onDone) = 0;
    virtual void ShowPrivacyOptionsForm(std::function<void(const std::string& error)> onDone) = 0;
    virtual void ResetConsent() = 0;
    virtual void OpenAdInspector() = 0;
};

}  // namespace Marrowvale
