#pragma once

#include "modules/ads/IRewardedAdNetwork.h"
#include "platform/loop/Engine.h"

namespace Marrowvale {

// Simulates an ad network on machines that have none. Videos load immediately and end automatically.
class SimulatedAdNetwork final : public IRewardedAdNetwork {
public:
    enum class Outcome { Rewarded, ClosedEarly, FailsToShow, FailsToLoad };

    explicit SimulatedAdNetwork(Platform::Engine& engine) : engine(engine) {}

    Outcome outcome = Outcome::Rewarded;
    float seconds = 0.3f;  // how long a video runs
    AdConsent consent = AdConsent::NotRequired;

    void Initialize(std::function<void(bool)> onDone) override;
    void Load(const std::string& adUnitId, std::function<void(std::unique_ptr<IRewardedAd>)> onDone) override;
    AdConsent Consent() const override { return consent; }
    bool HasConsentForm() const override { return false; }
    void GatherConsent(std::function<void(const std::string&)> onDone) override;
    void ShowPrivacyOptionsForm(std::function<void(const std::string&)> onDone) override;
    void ResetConsent() override { consent = AdConsent::Unknown; }
    void OpenAdInspector() override {}

private:
    Platform::Engine& engine;
};

}  // namespace Marrowvale
