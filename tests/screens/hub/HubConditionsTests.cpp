#include "screens/hub/HubConditions.h"

#include <gmock/gmock.h>

#include "tests/metagame/caches/CachesTest.h"

namespace Marrowvale {
namespace {

TEST(HubConditionsTest, PassOpensIfARewardIsUnclaimed) {
    const Metagame::PassCardConfigInfo::Cycle rewards{{.Target = 10}, {.Target = 20}, {.Target = 30}};
    const auto isDue = [&](int32_t score, std::vector<int32_t> claimed, bool isBought,
                           std::vector<int32_t> claimedExtra) {
        Metagame::PassCardInfo pass;
        pass.TotalScore = score;
        pass.HasExtraReward = isBought;
        pass.ReceivedRewards = std::move(claimed);
        pass.ReceivedExtraRewards = std::move(claimedExtra);
        return HubConditions::ShowPassCardView(pass, rewards);
    };
    EXPECT_FALSE(isDue(9, {}, false, {}));
    EXPECT_TRUE(isDue(20, {10}, false, {}));
    EXPECT_FALSE(isDue(29, {10, 20}, false, {}));
    EXPECT_TRUE(isDue(29, {10, 20}, true, {10}));
    EXPECT_FALSE(isDue(29, {10, 20}, true, {10, 20}));
}

TEST(HubConditionsTest, PromotesEachPassOnceADay) {
    const TemporaryFolder folder;
    Preferences preferences{folder / "preferences", "key"};
    Metagame::ManualClock clock;
    EXPECT_TRUE(HubConditions::ShowLoginPromote(preferences, clock));
    Metagame::LifetimeEvents(preferences).MarkToday("LoginPassPopUp", clock);
    EXPECT_FALSE(HubConditions::ShowLoginPromote(preferences, clock));
    EXPECT_TRUE(HubConditions::ShowDailyPromote(preferences, clock));
    clock.Pass(std::chrono::days(1));
    EXPECT_TRUE(HubConditions::ShowLoginPromote(preferences, clock));
}

using HubOfferTest = Metagame::CachesTest;

TEST_F(HubOfferTest, FirstPurchaseBonusIsAnnouncedOnce) {
    caches->UpdatePlayerCache(PlayerPayload());
    EXPECT_TRUE(HubConditions::ShouldShowFirstPurchaseGem(*caches));
    caches->PlayerShopCache.MarkSeenFirstPurchaseGem();
    EXPECT_FALSE(HubConditions::ShouldShowFirstPurchaseGem(*caches));
}

}  // namespace
}  // namespace Marrowvale
