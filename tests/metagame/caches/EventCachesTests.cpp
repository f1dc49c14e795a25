#include "tests/metagame/caches/CachesTest.h"

using namespace std::chrono_literals;
using testing::ElementsAre;

namespace Metagame {
namespace {

using State = PlayerTournamentState;

class TournamentCacheTest : public CachesTest {
protected:
    // Sets the clock to a Monday morning.
    TournamentCacheTest() { clock.now = Marrowvale::ToEpoch(*Marrowvale::ParseDateTime("2026-12-21T06:00:00Z")); }

    void Load(const boost::json::array& brackets) {
        caches->TournamentCache.UpdateCache(
            {{"signedTournament", {{"tournament", cup}, {"league", "junior"}, {"brackets", brackets}}}});
    }
    static boost::json::object Bracket(const char* id, int rank, bool claimable = false) {
        return {{"bracketId", id},
                {"qualificationSize", 2},
                {"claimable", claimable},
                {"players",
                 {{{"rank", 1}, {"publicId", "ben"}}, {{"rank", rank}, {"publicId", "ana"}, {"totalMatches", 2}}}}};
    }

    const boost::json::object cup = ShippedConfigs::Read("Tournament", clock.ToDateTime());
    TournamentCache& cache = caches->TournamentCache;
};

TEST_F(TournamentCacheTest, TournamentGoesFromTeaserToReward) {
    cache.UpdateCache({{"nextTournament", cup}});
    EXPECT_TRUE(cache.ShouldShowTournamentTeaser());
    int transitions = 0;
    auto observation = cache.SeenTransition.Add([&] { ++transitions; });
    cache.SeenTournament(*cache.NextTournament());
    EXPECT_FALSE(cache.ShouldShowTournamentTeaser());
    clock.Pass(60h);
    EXPECT_TRUE(cache.ShouldShowTournamentRegistration());
    EXPECT_TRUE(cache.HasAvailableTournamentRegistration());
    cache.SeenTournament(*cache.NextTournament());
    EXPECT_EQ(transitions, 2);

    Load({Bracket("b1", 2)});
    const auto own = cache.SignedTournament();
    EXPECT_FALSE(cache.HasAvailableTournament());
    EXPECT_EQ(own->State(), State::Qualify);
    EXPECT_TRUE(cache.ShouldShowTournamentHighlight());
    EXPECT_EQ(own->LastBracket()->Match(), std::pair(3, 5));
    EXPECT_EQ(own->CalculateNextMatchCost(*own->LastBracket()), 150);

    Load({Bracket("b1", 2), Bracket("b2", 2), Bracket("b3", 1)});
    EXPECT_EQ(cache.SignedTournament()->State(), State::WaitingToStart);
    EXPECT_TRUE(cache.ShouldShowTournamentQualificationTransition());
    cache.SeenTournamentQualificationTransition(*cache.SignedTournament());
    EXPECT_FALSE(cache.HasPendingTransition());
    clock.Pass(84h);
    EXPECT_EQ(cache.SignedTournament()->State(), State::Final);
    cache.SetSeenTournamentQualification(false);  // as on a device that hasn't shown the qualification yet
    EXPECT_TRUE(cache.ShouldShowTournamentQualificationTransition());
    clock.Pass(60h);
    EXPECT_EQ(cache.SignedTournament()->State(), State::WaitingResults);
    EXPECT_FALSE(cache.HasPendingTransition()) << "the player has missed the final";
    Load({Bracket("b1", 2), Bracket("b2", 2), Bracket("b3", 1, true)});
    clock.Pass(2h);
    EXPECT_TRUE(cache.ShouldShowTournamentRewardsTransition());
    cache.SignedTournament()->LastBracket()->ClaimedReward();
    EXPECT_EQ(cache.SignedTournament()->State(), State::Finished);
    EXPECT_FALSE(cache.HasPendingTransition());
}

TEST_F(TournamentCacheTest, AnnouncesEachNewRound) {
    boost::json::object former = Bracket("b1", 2);
    former["promoted"] = true;
    Load({former, Bracket("b2", 2)});
    const std::shared_ptr<PlayerTournamentInfo> second = cache.SignedTournament();
    EXPECT_TRUE(cache.ShouldShowTournamentQualificationTransition());
    cache.SeenTournamentQualificationTransition(*second);
    EXPECT_FALSE(cache.HasPendingTransition());
    Load({former, former, Bracket("b3", 1)});
    EXPECT_TRUE(cache.ShouldShowTournamentQualificationTransition()) << "the final must be announced";

    clock.Pass(54h);
    Load({{{"promoted", true}}, Bracket("b2", 2)});
    cache.SetSeenTournamentQualification(false);
    EXPECT_FALSE(cache.HasPendingTransition()) << "the player has only entered the second qualification";
}

TEST_F(TournamentCacheTest, EndedTournamentDoesNotHideTheNextOne) {
    Load({Bracket("b1", 2)});
    cache.SetTournamentOver();
    EXPECT_TRUE(cache.IsTournamentOver());
    clock.Pass(168h);
    cache.UpdateCache({{"nextTournament", ShippedConfigs::Read("Tournament", clock.ToDateTime())}});
    EXPECT_FALSE(cache.IsTournamentOver()) << "the next tournament must be shown";
}

TEST_F(TournamentCacheTest, RefreshesBracketsOneAtATime) {
    Load({Bracket("b1", 4)});
    PlayerTournamentInfo& own = *cache.SignedTournament();
    EXPECT_TRUE(own.MarkDirty());
    EXPECT_FALSE(own.MarkDirty());
    int updates = 0;
    auto observation = own.LastBracket()->Updated.Add([&] { ++updates; });
    boost::json::object bracket = Bracket("b1", 2);
    bracket["scoreByMatch"] = {{3, 1}, {1, 2}, {1, 5}, {4, 0}};
    EXPECT_TRUE(own.UpdateBracket({{"bracket", bracket}}));
    EXPECT_FALSE(own.UpdateBracket({{"bracket", Bracket("b9", 2)}}));
    EXPECT_EQ(updates, 1);
    const TournamentBracketInfo& updated = *own.LastBracket();
    EXPECT_EQ(updated.PreviousPlayerPosition, 4);
    EXPECT_TRUE(updated.IsQualified(updated.CurrentPlayerPosition));
    EXPECT_EQ(updated.ScoreCard.TotalScore, 9);
    EXPECT_EQ(updated.ScoreCard.LowestScore, 2);
    EXPECT_TRUE(own.MarkDirty());
    EXPECT_THROW(Load({Bracket("1", 1), Bracket("2", 1), Bracket("3", 1), Bracket("4", 1)}), Platform::DataError);
}

TEST_F(CachesTest, BullseyeCacheCountsTickets) {
    caches->UpdatePlayerCache(PlayerPayload());
    auto& bullseye = caches->BullseyeCache;
    EXPECT_FALSE(bullseye.IsAvailable());
    std::vector<int32_t> tickets;
    auto observation = bullseye.AddedTickets.Add([&](int32_t count) { tickets.push_back(count); });
    bullseye.AddTickets(3);
    bullseye.UpdateCache({{"bullseye", ShippedConfigs::Read("Bullseye", clock.ToDateTime())}});
    EXPECT_TRUE(bullseye.ShouldSeeFreeTicket());
    EXPECT_FALSE(bullseye.CanStart());
    clock.Pass(12h);
    EXPECT_TRUE(bullseye.CanStart());
    bullseye.SpendTicket();  // the update below resets the number of tickets
    bullseye.UpdateCache(Json(R"({"bullseyeupdate": {"active": true, "ticketsFree": 3,
                                                     "reward": {"rewardIndex": 2, "rewardState": "claim"}}})"));
    EXPECT_TRUE(bullseye.IsActive());
    EXPECT_TRUE(bullseye.GameModes()[0].Rewards[2].HasReceived());
    bullseye.AddTickets(2);
    EXPECT_THAT(tickets, ElementsAre(2));
    for (int i = 0; i < 4; ++i) bullseye.SpendTicket();
    EXPECT_EQ(bullseye.CurrentBullseye()->TicketsFree, 0);
    clock.Pass(95h);
    EXPECT_TRUE(bullseye.IsActive()) << "there is a bought ticket left";
    bullseye.SpendTicket();
    EXPECT_FALSE(bullseye.IsAvailable());
    bullseye.UpdateCache(Json(R"({"bullseyeupdate": {"reward": {"gameMode": -1}}})"));
}

TEST_F(CachesTest, LeagueAndTourRankCachesFollowThePlayer) {
    caches->UpdatePlayerCache(PlayerPayload());
    auto& league = caches->LeagueCache;
    EXPECT_EQ(league.NameKey(), "league_rookie_name");
    EXPECT_TRUE(league.HasReachedLeague("beginner"));
    EXPECT_FALSE(league.HasReachedLeague("junior"));
    EXPECT_FALSE(league.HasReachedLeague("amateur"));
    league.UpdatePlayerPosition(7);
    EXPECT_EQ(league.PlayerPreviousPosition(), 9);
    boost::json::object unknown = PlayerPayload().at("league").as_object();
    unknown["type"] = "amateur";
    EXPECT_THROW(league.UpdateCache(unknown), Platform::DataError);
    EXPECT_EQ(league.Type(), "rookie");
    clock.Pass(std::chrono::seconds(league.LeagueSecondsLeft()));
    EXPECT_FALSE(league.LeagueExpired());
    clock.Pass(1s);
    EXPECT_TRUE(league.LeagueExpired());

    auto& tourRank = caches->PlayerTourRankCache;
    EXPECT_TRUE(tourRank.TourRankExpired());
    for (int day = 0; day < 3; ++day, clock.Pass(24h)) {
        EXPECT_EQ(tourRank.ShouldShowTourRankTutorialPopup(), day < 2);
        tourRank.MarkShownTourRankTutorialPopup();
        EXPECT_FALSE(tourRank.ShouldShowTourRankTutorialPopup());
    }
}

}  // namespace
}  // namespace Metagame
