#include "metagame/caches/matches/RejoinMatchInfo.h"
#include "tests/metagame/caches/CachesTest.h"

using testing::ElementsAre;

namespace Metagame {
namespace {

TEST_F(CachesTest, BattleLogShowsMatchesFromThePlayersSide) {
    auto& log = caches->BattleLogCache;
    EXPECT_TRUE(log.Expired());
    log.UpdateCache(Json(R"({"matchHistory": [{
        "winnerTeam": [{"publicId": "ben", "name": "Ben", "tourId": "Tour3", "items": []}],
        "loserTeam": [{"publicId": "ana", "name": "Ana", "tourId": "Tour2", "reward": {"trophies": -10},
            "items": [{"id": "racket-club", "level": 0}]}],
        "createdAt": "2026-12-22", "replayUrl": "https://replay", "validReplay": true, "forfeiters": ["ben"],
        "winnerPoints": 7, "loserPoints": 5, "tournamentId": "00000000-0000-0000-0000-000000000000"}]})"));
    EXPECT_FALSE(log.Expired());
    ASSERT_EQ(log.GetHistory().size(), 1u);
    const BattleLogEntry& match = log.GetHistory()[0];
    EXPECT_FALSE(match.victory);
    EXPECT_EQ(match.player.name, "Ana");
    EXPECT_EQ(match.player.tourNumber, 2);
    EXPECT_EQ(match.player.trophiesReward, -10);
    EXPECT_EQ(match.player.deck[0].DisplayLevel(), 1);
    EXPECT_EQ(match.playerTeamScore, 5);
    EXPECT_TRUE(match.isForfeit);
    EXPECT_FALSE(match.IsTournament());
    EXPECT_EQ(match.gameplayVersion, "1.0");
    clock.Pass(std::chrono::seconds(31));
    EXPECT_TRUE(log.Expired());
    EXPECT_THROW(log.UpdateCache(Json(R"({"matchHistory": [{}]})")), Platform::DataError);
    EXPECT_EQ(log.GetHistory().size(), 1u);
}

TEST_F(CachesTest, BattleRequestsAreAddedAndRemoved) {
    auto& requests = caches->BattleRequestsCache;
    const auto request = [](const char* match, const char* a, const char* b, const char* joined) {
        const auto side = [](const char* id) -> boost::json::value {
            return {{{"publicId", id}, {"name", id}, {"providerUserPicURL", ""}}};
        };
        return boost::json::object{{"friendMatchId", match},
                                   {"tourId", "Tour1"},
                                   {"joined", {joined}},
                                   {"teamA", side(a)},
                                   {"teamB", side(b)}};
    };
    requests.UpdateCache({{"friendMatches", {request("1", "ana", "ben", "ana"), request("2", "eva", "ana", "eva")}}});
    ASSERT_EQ(requests.GetWaitingBattles().size(), 1u);
    EXPECT_EQ(requests.GetWaitingBattles()[0].OpponentTeam().PublicId, "ben");
    requests.UpdateRequest("2");
    EXPECT_EQ(requests.GetWaitingBattles().size(), 2u);

    MatchmakingData match;
    const auto profile = [](const char* id) {
        auto player = std::make_shared<Gameplay::PlayerMatchmakingProfile>();
        player->PlayerId = id;
        return player;
    };
    match.P1 = profile("ben");
    match.P2 = profile("eva");
    EXPECT_EQ(requests.RemoveRequestByMatchData(match), 0u);
    match.P2 = profile("ana");
    EXPECT_EQ(requests.RemoveRequestByMatchData(match), 1u);
    EXPECT_EQ(requests.RemoveRequestByCancellerId("eva")->MatchId, "2");
    EXPECT_FALSE(requests.RemoveRequest("2"));
}

TEST_F(CachesTest, FriendsOnlineStatusIsUpdated) {
    auto& friends = caches->FriendsCache;
    std::vector<PlayerOnlineStatus> seen;
    friends.UpdateFriendsRanking(
        {UIRankingEntry::FromJson(Json(
                                      R"({"rank": 1, "trophies": 5, "name": "Ben", "publicId": "ben", "regionFlag": "",
            "updatedAt": "2026-12-22"})"),
                                  "ana", "")});
    auto observation = friends.AddCacheObserverCallback(
        [&](const auto& cache) { seen.push_back(cache.FriendsRankings()[0].OnlineStatus); });
    friends.OnFriendStatusChanged(Json(R"({"publicId": "ben", "status": "playing"})"));
    friends.OnFriendStatusChanged(Json(R"({"publicId": "eva", "status": "online"})"));
    friends.OnFriendStatusChanged(Json(R"({"publicId": "ben"})"));
    EXPECT_THAT(seen,
                ElementsAre(PlayerOnlineStatus::Offline, PlayerOnlineStatus::Playing, PlayerOnlineStatus::Offline));
}

TEST_F(CachesTest, PlayerCanChooseAMatchmakingRegion) {
    auto& regions = caches->RegionCache;
    regions.UpdateCache(Json(R"({"ips": {"us": ["1.2.3.4"], "eu": ["1.2.3.5"]}})"));
    EXPECT_THAT(regions.Regions(), ElementsAre("eu", "us"));
    regions.SetAutoRegion("eu");
    regions.SetCustomRegion("us");
    Utils::RemoteConfigurationUtil remote;
    remote.EnableCustomRegions = false;
    configuration.UpdateRemoteConfiguration(remote);
    EXPECT_EQ(regions.MatchmakingRegion(), "eu");
    remote.EnableCustomRegions = true;
    configuration.UpdateRemoteConfiguration(remote);
    EXPECT_EQ(RegionCache(services).MatchmakingRegion(), "us") << "the device must remember the choice";
    regions.SetCustomRegion("");
    EXPECT_FALSE(preferences.HasKey("CustomMatchmakingRegion"));
    regions.UpdateCache(Json("{}"));
    EXPECT_FALSE(regions.HasRegions());
}

TEST(RejoinMatchInfo, ReadsTheTourOfThePlayersTeam) {
    const auto match = Platform::Json::Parse(R"({"matchId": "m", "ip": "1.2.3.4", "port": 7000, "proxyAddress": "",
        "teamA": [{"publicId": "ben", "tourId": "Tour1"}], "teamB": [{"publicId": "ana", "tourId": "Tour2"}]})")
                           .as_object();
    const auto info = RejoinMatchInfo::FromJson(match, "ana");
    EXPECT_EQ(info.TourId, "Tour2");
    EXPECT_EQ(info.Port, 7000);
    EXPECT_TRUE(info.GameplayConfig.is_null());
}

}  // namespace
}  // namespace Metagame
