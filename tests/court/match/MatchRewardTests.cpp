#include "court/match/handlers/NullCollaborators.h"
#include "tests/metagame/caches/CachesTest.h"

namespace Gameplay {
namespace {

using Server::EndMatchPlayerResult;
using testing::ElementsAre;

// Records the analytics events that a match sends.
class RecordedAnalytics : public Analytics::NullAppAnalytics {
public:
    std::vector<std::string> events;

    void TourUnlocked(int32_t number, int32_t, int32_t) override { Add("unlocked", number); }
    void ConsumedItem(const Metagame::PlayerItemInfo& item, const std::string&) override {
        Add("consumed", item.CopiesOwned);
    }
    void WonMatch(const Profile&, const Profile&, const Analytics::MatchOutcome& outcome, int32_t, int32_t) override {
        Add("won", outcome.softCurrency);
    }
    void LostMatch(const Profile&, const Profile&, const Analytics::MatchOutcome& outcome, int32_t, int32_t) override {
        Add("lost", outcome.softCurrency);
    }
    void CoinsVariation(int64_t, const std::string&) override {
        Add("coins now", static_cast<int32_t>(player->SoftCurrency()));
    }
    const Metagame::PlayerCache* player = nullptr;

private:
    void Add(const char* event, int32_t value) { events.push_back(std::string(event) + " " + std::to_string(value)); }
};

class MatchRewardTest : public Metagame::CachesTest {
protected:
    MatchRewardTest() {
        caches->UpdatePlayerCache(PlayerPayload());
        analytics.player = &caches->PlayerCache;
        own.PublicId = "ana";
        own.TourId = "Tour1";
        own.Trophies = 60, own.TrophiesDelta = 20;
        own.SoftCurrency = 1040, own.SoftCurrencyDelta = 40;
        own.Score = 7;
        opponent.PublicId = "bob";
        opponent.SoftCurrencyDelta = -10;
    }
    Metagame::MatchData Match() {
        const auto profile = [](const char* id) {
            PlayerMatchmakingProfile made;
            made.PlayerId = id;
            return std::make_shared<PlayerMatchmakingProfile>(made);
        };
        Metagame::MatchData match;
        match.P1 = {1, profile("bob")};
        match.P2 = {2, profile("ana")};
        return match;
    }
    MatchResults Results() const {
        MatchResults results;
        results["bob"] = opponent;
        results["ana"] = own;
        return results;
    }
    void HandleTourMatch() { TourMatchRewardHandler(Match(), rewarded).HandleReward(Results()); }

    RecordedAnalytics analytics;
    const RewardedPlayer rewarded{caches->PlayerCache, caches->PlayerInventoryCache, caches->OneTimeOfferCache,
                                  caches->Configs->TourConfig, analytics};
    EndMatchPlayerResult own, opponent;
};

TEST_F(MatchRewardTest, VictoryUpdatesTheCaches) {
    own.ArenaOffer.TourID = "Tour2";
    own.Offer.Id = "pack";
    own.ConsumedItems = {{Metagame::ItemConfigCollection::RookieStringId, 4}};
    HandleTourMatch();
    EXPECT_EQ(caches->PlayerCache.Trophies(), 60);
    EXPECT_EQ(caches->PlayerCache.TrophiesInTour("Tour1"), 60);
    EXPECT_EQ(caches->PlayerCache.SoftCurrency(), 1040);
    EXPECT_EQ(caches->PlayerCache.Wins(), 4);
    EXPECT_TRUE(caches->PlayerCache.InfoPerTour().contains("Tour2"));
    EXPECT_EQ(caches->OneTimeOfferCache.GetOffer().Id, "pack");
    EXPECT_THAT(analytics.events, ElementsAre("unlocked 2", "consumed 4", "won 40"));

    HandleTourMatch();
    EXPECT_EQ(analytics.events.size(), 5u) << "a tour is unlocked only once";
}

TEST_F(MatchRewardTest, TrophiesOfATourNeverBecomeNegative) {
    own.Forfeited = true;
    own.TrophiesDelta = -50;
    HandleTourMatch();
    EXPECT_EQ(caches->PlayerCache.TrophiesInTour("Tour1"), 0);
    EXPECT_EQ(caches->PlayerCache.Losses(), 2);
    EXPECT_THAT(analytics.events, ElementsAre("lost 40"));
}

TEST_F(MatchRewardTest, LessonRewardIsStoredBeforeItIsReported) {
    const uint64_t won = caches->PlayerCache.TotalEarned();
    OnboardShortMatchRewardHandler(rewarded).HandleReward(Results());
    EXPECT_THAT(analytics.events, ElementsAre("coins now 1040"));
    EXPECT_EQ(caches->PlayerCache.TotalEarned(), won) << "gifts don't count as earned";
}

}  // namespace
}  // namespace Gameplay
