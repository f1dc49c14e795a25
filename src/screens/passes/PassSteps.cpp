#include "screens/passes/PassSteps.h"

#include <algorithm>

namespace Marrowvale {

std::vector<PassStep> StepsOf(const Metagame::PassCardInfo& pass, const Metagame::PassCardConfigInfo& config,
                              const Metagame::PassCardCoinsMapInfo& coins, DateTime now) {
    const auto today = std::chrono::floor<std::chrono::days>(now - pass.StartDate).count() + 1;
    std::vector<PassStep> steps;
    for (const Metagame::PassCardRewardInfo& day : config.GetPassCardRewardDatas(pass.IsNewConfig, pass.Cycle)) {
        const auto isIn = [&day](const std::vector<int32_t>& received) {
            return std::ranges::find(received, day.Target) != received.end();
        };
        PassStep& step =
            steps.emplace_back(PassStep{.target = day.Target,
                                        .reward = day.Reward,
                                        .extraReward = day.ExtraReward,
                                        .isReached = pass.TotalScore >= day.Target,
                                        .isBought = pass.HasExtraReward,
                                        .isReceived = isIn(pass.ReceivedRewards),
                                        .isExtraReceived = pass.HasExtraReward && isIn(pass.ReceivedExtraRewards)});
        if (step.reward.HasSoftCurrency()) step.reward.SoftCurrency = coins.Reward;
        if (step.extraReward.HasSoftCurrency()) step.extraReward.SoftCurrency = coins.ExtraReward;
        if (step.isReached || today < day.Target) continue;
        step.pointsToBuy = day.Target - pass.TotalScore;
        step.cost = step.pointsToBuy * config.ConverRate;
    }
    return steps;
}

std::optional<size_t> FirstClaimable(const std::vector<PassStep>& steps) {
    const auto found =
        std::ranges::find_if(steps, [](const PassStep& step) { return step.CanClaim() || step.CanClaimExtra(); });
    if (found == steps.end()) return std::nullopt;
    return static_cast<size_t>(found - steps.begin());
}

}  // namespace Marrowvale
