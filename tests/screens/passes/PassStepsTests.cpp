/*
 * Computes the steps of a seven-day pass for a chosen day and player state, then checks their
 * prices and which step can be claimed first. On supplies the start date and the time, so a test
 * gives just the day and the player's progress.
 */
#include "screens/passes/PassSteps.h"

#include <gmock/gmock.h>

namespace Marrowvale {
namespace {

using Metagame::PassCardInfo;
using testing::ElementsAre;

class PassStepsTest : public testing::Test {
protected:
    PassStepsTest() {
        config.ConverRate = 20;
        auto& cycle = config.PassCardRewardDatas.emplace_back();
        for (int32_t day = 1; day <= 7; ++day)
            cycle.push_back({.Target = day, .Reward = {.SoftCurrency = 1}, .ExtraReward = {.HardCurrency = day}});
    }
    // Returns the steps of the pass on one of its days. The days are counted from 1.
    std::vector<PassStep> On(int day, PassCardInfo pass) const {
        // The start is a whole number of days, and the time is 20 hours into the chosen day: day 6
        // means 5 days and 20 hours later. The LL suffix keeps the product from overflowing an
        // int.
        pass.StartDate = FromEpoch(1'000'000 * 86400LL);
        return StepsOf(pass, config, {.Reward = 75, .ExtraReward = 150},
                       pass.StartDate + std::chrono::days(day - 1) + std::chrono::hours(20));
    }
    static std::vector<int32_t> Costs(const std::vector<PassStep>& steps) {
        std::vector<int32_t> costs;
        for (const PassStep& step : steps) costs.push_back(step.cost);
        return costs;
    }

    Metagame::PassCardConfigInfo config;
};

TEST_F(PassStepsTest, MissedDaysCanBeBoughtBackButNotFutureOnes) {
    // Four steps are done by day 6. Step 5 costs 1 * 20 and step 6 costs 2 * 20, while day 7 is
    // still ahead and has no price.
    EXPECT_THAT(Costs(On(6, {.TotalScore = 4})), ElementsAre(0, 0, 0, 0, 20, 40, 0));
    EXPECT_THAT(Costs(On(4, {.TotalScore = 4})), ElementsAre(0, 0, 0, 0, 0, 0, 0));
    EXPECT_THAT(Costs(On(7, {.TotalScore = 7})), ElementsAre(0, 0, 0, 0, 0, 0, 0));
}

TEST_F(PassStepsTest, ExtraRewardsRequireTheBoughtPass) {
    const PassCardInfo free{.TotalScore = 2, .ReceivedRewards = {1}};
    EXPECT_EQ(FirstClaimable(On(2, free)), 1u);
    EXPECT_FALSE(On(2, free)[0].CanClaimExtra());

    PassCardInfo bought = free;
    bought.HasExtraReward = true;
    // Buying the pass makes the extra reward of day 1 claimable, so the first claimable index goes
    // back from 1 to 0.
    EXPECT_EQ(FirstClaimable(On(2, bought)), 0u);
    bought.ReceivedRewards = bought.ReceivedExtraRewards = {1, 2};
    EXPECT_EQ(FirstClaimable(On(2, bought)), std::nullopt);
    EXPECT_EQ(On(2, bought)[2].reward.SoftCurrency, 75) << "the number of coins depends on the tour";
}

}  // namespace
}  // namespace Marrowvale
