#include "metagame/analytics/AppAnalytics.h"

#include "core/reports/AnalyticsManager.h"
#include "core/security/Base64.h"
#include "ecs/generated/components/core.h"
#include "gameplay/sync/state/EntityNetworkSerializer.h"
#include "metagame/analytics/AnalyticsText.h"
#include "metagame/analytics/match/ECSDebugGameplayStateSystem.h"
#include "platform/wire/NetworkWriter.h"
#include "tests/core/TestSettings.h"
#include "tests/core/reports/RecordedReports.h"
#include "tests/metagame/caches/CachesTest.h"

namespace Analytics {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

class AppAnalyticsTest : public Metagame::CachesTest {
protected:
    struct Device {
        explicit Device(const std::filesystem::path& data) {
            UseTestSettings();
            engine.application.dataPath = data;
        }
        Platform::Engine engine;
    };

    AppAnalyticsTest() {
        Marrowvale::AnalyticsManager::Instance(device.engine)->Init(service);
        service->answer("");
    }
    // Returns everything that was sent since the last call.
    std::vector<std::string> Sent() { return std::exchange(service->lines, {}); }

    Device device{folder / "data"};
    const std::shared_ptr<RecordedReports> service = std::make_shared<RecordedReports>();
    AppAnalytics analytics{device.engine, caches};
    Gameplay::PlayerMatchmakingProfile me, opponent;
};

TEST_F(AppAnalyticsTest, ReportsDefaultsBeforeThePlayerIsLoaded) {
    analytics.StoreContents();
    analytics.ShowReturnReward();
    analytics.ClaimedReturnReward();
    analytics.EquippedNewCard("racket-club", "", "Menu", true);
    EXPECT_THAT(Sent(), ElementsAre(StartsWith("StoreContents PlayerHardCurrency=0"), "ShowReturnReward",
                                    StartsWith("ClaimedReturnReward PlayerId=\"ana\""),
                                    HasSubstr("OldCardName=null OldCardQuantity=0 OldCardLevel=0")));
}

TEST_F(AppAnalyticsTest, ReportsLostAndCancelledMatches) {
    caches->UpdatePlayerCache(PlayerPayload());
    analytics.SetMatchMemory(1, "m1", "eu", "1", "bob");
    analytics.LostMatch(me, opponent, {3.0f, true, -50, 0}, 1500, 90);
    const auto sent = Sent();
    ASSERT_EQ(sent.size(), 3u);
    EXPECT_THAT(sent[0], StartsWith(R"(AbandonedMatch MatchId="m1" MatchType="BetMatch" PlayerScore=3)"));
    EXPECT_EQ(sent[1].substr(sent[1].find(' ')), sent[0].substr(sent[0].find(' ')));
    EXPECT_EQ(sent[2], R"(SoftCurrencyVar BalanceAfter=1000 Delta=-50 Kind="MatchLost" HighestUnlockedTour=1)");

    analytics.MatchCancelled();
    analytics.MatchCancelled();
    EXPECT_THAT(Sent(), ElementsAre(R"(MatchCancelled MatchId="m1" MatchType="BetMatch" Region="eu")",
                                    R"(MatchCancelled MatchId=null MatchType=null Region="eu")"));
}

TEST_F(AppAnalyticsTest, ReportsExpectedBalancesAfterAMatch) {
    caches->UpdatePlayerCache(PlayerPayload());
    const Balance changes{"Tour1", 20, 100, 1}, now{"Tour1", 60, 1100, 21};
    const auto expected = [&](bool won) {
        analytics.CurrencyReSyncEvent(changes, now, won);
        const std::string line = Sent().at(0);
        return line.substr(line.find("ExpectedLocalSoft"));
    };
    analytics.SetMatchMemory(1, "m1", "", "1", "bob");
    EXPECT_EQ(expected(true), R"(ExpectedLocalSoft=1100 ExpectedLocalHard=21 TourId="Tour1")");
    EXPECT_THAT(expected(false), StartsWith("ExpectedLocalSoft=1100 "));
    analytics.ResetMatchMemory();
    EXPECT_THAT(expected(true), StartsWith("ExpectedLocalSoft=0 ExpectedLocalHard=0"));
    analytics.SetFriendMatchMemory(1, "m1", "", "1", "bob");
    analytics.CurrencyReSyncEvent(changes, now, true);
    EXPECT_THAT(Sent(), ElementsAre());
}

TEST_F(AppAnalyticsTest, ReportsPurchases) {
    caches->UpdatePlayerCache(PlayerPayload());
    analytics.BuyUpgrade("racket-club", 100, 0, "Inventory");
    analytics.CancelBuyCoins("coins-1", 5, "NotEnoughGems", "Shop");
    analytics.UpgradeCard("racket-club", 100, 0);
    const auto sent = Sent();
    EXPECT_THAT(sent[0],
                StartsWith(R"(BuyItem Kind="Upgrade" Successful=1 PlayerHardNew=20 PlayerHardOld=20 )"
                           R"(PlayerSoftNew=1000 PlayerSoftOld=1100 ItemId="racket-club" PriceHard=0 )"
                           R"(PriceSoft=100 Location="Inventory" HighestUnlockedTour=1 PlayerLeague="rookie")"));
    EXPECT_THAT(sent[1], StartsWith(R"(BuyItem Kind="Gold" Successful=0 Reason="NotEnoughGems" ItemId="coins-1")"));
    EXPECT_THAT(sent[2], HasSubstr(R"(Successful=1 CardLevelOld=0 CardLevelNew=1 Reason="")"));
}

TEST_F(AppAnalyticsTest, ReportsLatency) {
    analytics.GameplayLatency({-5, 2}, 500);
    analytics.GameplayLatency({}, 500);
    const auto sent = Sent();
    EXPECT_THAT(sent[0], HasSubstr(R"(Sample="-5;2")"));
    EXPECT_THAT(sent[1], HasSubstr("Latency=-1"));
    EXPECT_THAT(sent[2], HasSubstr("empty_data_set"));
    EXPECT_THAT(sent[3], HasSubstr("Latency=0"));
}

TEST_F(AppAnalyticsTest, ReportsEntitiesMarkedForDebuggingOnce) {
    Contexts world;
    GameEntity* ball = world.game().CreateEntity();
    ball->AddECSBall({.Id = 1, .RadiusInFlight = 0.033f});
    ball->setECSDebugEntity(true);
    GameStateEntity* state = world.gameState().CreateEntity();
    state->setECSDebugEntity(true);
    Gameplay::ECSDebugGameplayStateSystem dump(world, analytics);
    dump.Execute();
    dump.Execute();

    Platform::NetworkWriter record;
    Gameplay::EntityNetworkSerializer::Serialize(*ball, record);
    const std::string bytes(record.Bytes().begin(), record.Bytes().end());
    EXPECT_THAT(Sent(), ElementsAre("DebugBallState SerializedState=\"" + Marrowvale::EncodeBase64(bytes) + '"',
                                    "DebugGameState SerializedState=\"" +
                                        std::to_string(GameStateMatcher::ECSDebugEntity.index) + ", \""));
}

TEST_F(AppAnalyticsTest, FormatsCollectionsAsText) {
    EXPECT_EQ(StringfyDictionary(std::map<std::string, double>{{"eu", 42.5}, {"us", 118.0}}), "eu:42.5|us:118");
    EXPECT_EQ(VectorText({1.5f, 0.0f, -2.0f}), "(1.50, 0.00, -2.00)");
    EXPECT_EQ(StringfyRewards({.HardCurrency = 5, .SoftCurrency = 100, .Items = {{"x", 2}}}), "Hard:5|Soft:100|x:2");
    const auto card = [](const char* id, int copies, int level) {
        return std::make_shared<Metagame::PlayerItemInfo>(Metagame::PlayerItemInfo{id, copies, level});
    };
    EXPECT_EQ(StringfyDeckCards({card("racket-club", 1, 3), card("character-alma", 4, 2), card("racket-cannon", 1, 1)},
                                caches->Configs->ItemsConfig),
              R"({"character":"character-alma:2","racket":"racket-club:3|racket-cannon:1"})");
}

}  // namespace
}  // namespace Analytics
