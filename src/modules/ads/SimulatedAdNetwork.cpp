#include "modules/ads/SimulatedAdNetwork.h"

#include "core/tasks/MainThreadDispatcher.h"
#include "platform/scene/WhileAlive.h"

namespace Marrowvale {

namespace {

using Outcome = SimulatedAdNetwork::Outcome;

class SimulatedAd final : public IRewardedAd, public Platform::Tracked {
public:
    SimulatedAd(Platform::Engine& engine, Outcome outcome, float seconds)
        : engine(engine), outcome(outcome), seconds(seconds) {}

    bool CanShow() const override { return !isShown; }
    void Show(std::function<void()> onReward) override {
        isShown = true;
        const auto end = [this, onReward = std::move(onReward)] {
            if (outcome == Outcome::FailsToShow) return FailedToShow();
            if (outcome == Outcome::Rewarded) onReward();
            Paid();
            Closed();
        };
        Opened();
        MainThreadDispatcher::DispatchAfter(engine, seconds, Platform::WhileAlive(this, end));
    }

private:
    Platform::Engine& engine;
    const Outcome outcome;
    const float seconds;
    bool isShown = false;
};

}  // namespace

void SimulatedAdNetwork::Initialize(std::function<void(bool)> onDone) {
    MainThreadDispatcher::Of(engine).Dispatch([onDone = std::move(onDone)] { onDone(true); });
}

void SimulatedAdNetwork::Load(const std::string&, std::function<void(std::unique_ptr<IRewardedAd>)> onDone) {
    MainThreadDispatcher::Of(engine).Dispatch(
        [&engine = engine, outcome = outcome, seconds = seconds, onDone = std::move(onDone)] {
            onDone(outcome == Outcome::FailsToLoad ? nullptr : std::make_unique<SimulatedAd>(engine, outcome, seconds));
        });
}

void SimulatedAdNetwork::GatherConsent(std::function<void(const std::string&)> onDone) {
    MainThreadDispatcher::Of(engine).Dispatch([onDone = std::move(onDone)] { onDone(""); });
}

void SimulatedAdNetwork::ShowPrivacyOptionsForm(std::function<void(const std::string&)> onDone) {
    MainThreadDispatcher::Of(engine).Dispatch([onDone = std::move(onDone)] { onDone(""); });
}

}  // namespace Marrowvale
