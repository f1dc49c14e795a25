#include "gameplay/simulation/tuning/GameRemoteConfig.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/caches/matches/BattleLogCache.h"
#include "metagame/caches/matches/BattlesRequestCache.h"
#include "metagame/caches/matches/RegionCache.h"
#include "metagame/clients/matches/RegionClient.h"
#include "net/messages/SessionMessages.h"
#include "tests/metagame/clients/ClientsTest.h"

namespace Metagame {
namespace {

std::string IdOf(Phone& phone) { return phone.Caches().PlayerCache.PublicId(); }

TEST_F(ClientsTest, FriendsOnlineStatusIsPushed) {
    Phone& ann = Open("ann");
    Phone& bob = Open("bob");
    const auto friends = ann.Clients().CreateFriendsClient();
    int changes = 0;
    friends->SubscribeToFriendStatusChanged([&] { ++changes; });
    // Stores the received list of friends in the cache, as the friends screen does.
    const auto show = [&](auto done) {
        return [&ann, done](const FriendsClient::Rows& rows) {
            ann.Caches().FriendsCache.UpdateFriendsRanking(rows);
            done();
        };
    };
    Do([&](auto done) { friends->AddFriend(IdOf(bob), done); });
    EXPECT_EQ(Try([&](auto success, auto failure) { friends->AddFriend("nobody", success, failure); }), "TEN-404");
    const auto isOnline = [&, bobsId = IdOf(bob)] {
        const auto& rows = ann.Caches().FriendsCache.FriendsRankings();
        const auto row = std::ranges::find(rows, bobsId, &UIRankingEntry::PublicId);
        return row != rows.end() && row->IsOnline();
    };
    Do([&](auto done) { friends->ListFriends(show(done)); });
    EXPECT_TRUE(isOnline());
    bob.Session().Services()->connection.Disconnect();
    EXPECT_TRUE(PassUntil([&] { return !isOnline(); }));
    EXPECT_EQ(changes, 1);
    Restart(bob);
    EXPECT_TRUE(PassUntil(isOnline));
    Do([&](auto done) { friends->DeleteFriend(IdOf(bob), show(done)); });
    EXPECT_EQ(ann.Caches().FriendsCache.FriendsRankings().size(), 1u);
}

TEST_F(ClientsTest, FriendsCanChallengeEachOther) {
    class Guest final : public IBattleRequestObserver {
    public:
        bool MustBeNotified() const override { return true; }
        void ReceivedRequest(const BattleRequestInfo& request) override { requests.push_back(request); }
        void ReceivedCancel(const std::optional<BattleRequestInfo>& request) override {
            wasCancelled = request.has_value();
        }
        void ReceivedMatchInfo(const MatchmakingData& match, std::unique_ptr<Gameplay::IGameplayClient>,
                               const Gameplay::GameRemoteConfig&) override {
            matchId = match.MatchId;
        }
        std::vector<BattleRequestInfo> requests;
        bool wasCancelled = false;
        std::string matchId;
    };
    ReportRoom();
    Phone& ann = Open("ann");
    Phone& bob = Open("bob");
    Guest annsScreen, bobsScreen;
    BattleRequestsClient& annsClient = ann.Clients().GetMetagameBattleRequestsClient();
    BattleRequestsClient& bobsClient = bob.Clients().GetMetagameBattleRequestsClient();
    annsClient.RegisterUniqueObserver(&annsScreen);
    bobsClient.RegisterUniqueObserver(&bobsScreen);
    const auto challenge = [&] {
        bobsScreen.requests.clear();
        Do([&](auto done) { annsClient.SendRequestMatch(IdOf(bob), "Tour1", done); });
        EXPECT_TRUE(PassUntil([&] { return bobsScreen.requests.size() == 1; }));
        return bobsClient.GetRequests().back().MatchId;
    };
    const auto friends = ann.Clients().CreateFriendsClient();
    Do([&](auto done) { friends->AddFriend(IdOf(bob), done); });
    const std::string withdrawn = challenge();
    Do([&](auto done) { annsClient.SendCancelRequest(withdrawn, done); });
    EXPECT_TRUE(PassUntil([&] { return bobsScreen.wasCancelled; }));

    annsClient.WaitForMatch();
    bobsClient.WaitForMatch();
    const std::string inVain = challenge();
    const std::string former = std::exchange(code, "TEN-500");
    annsScreen.wasCancelled = bobsScreen.wasCancelled = false;
    Do([&](auto done) { bobsClient.SendAcceptRequest(inVain, done); });
    EXPECT_TRUE(PassUntil([&] { return annsScreen.wasCancelled && bobsScreen.wasCancelled; }));

    const std::string accepted = challenge();
    code = former;
    Do([&](auto done) { bobsClient.SendAcceptRequest(accepted, done); });
    EXPECT_TRUE(PassUntil([&] { return !annsScreen.matchId.empty() && !bobsScreen.matchId.empty(); }));
    EXPECT_EQ(annsScreen.matchId, asked.matchid());

    CancelMatch({IdOf(ann)});
    EXPECT_EQ(
        Try([&](auto success, auto failure) { annsClient.SendRequestMatch(IdOf(bob), "Tour1", success, failure); }),
        "refused");
    EXPECT_GT(ann.Caches().PlayerCache.MayPlayAt(), ann.Caches().Clock.Now())
        << "ann missed the match, so she must wait";
    annsClient.RegisterUniqueObserver(nullptr);
    bobsClient.RegisterUniqueObserver(nullptr);
}

TEST_F(ClientsTest, GuildsCanBeFoundedJoinedAndManaged) {
    Phone& ann = Open("ann");
    Phone& bob = Open("bob");
    const auto annsGuilds = ann.Clients().CreateMetagameGuildClient();
    const auto bobsGuilds = bob.Clients().CreateMetagameGuildClient();
    const std::string annsId = IdOf(ann), bobsId = IdOf(bob);
    const auto found = [&](const char* name) {
        return Try([&](auto success, auto failure) {
            annsGuilds->CreateGuild(annsId, annsId, {name, "We serve", "star", false, 0}, success, failure);
        });
    };
    EXPECT_EQ(found("Aces"), "TEN-409") << "ann doesn't have enough gems";
    Enrich(ann);
    const int32_t gems = ann.Caches().PlayerCache.HardCurrency();
    EXPECT_EQ(found("Aces"), "");
    EXPECT_EQ(ann.Caches().PlayerCache.HardCurrency(), gems - 100);

    std::vector<GuildData> guilds;
    const auto keep = [&guilds](auto done) {
        return [&guilds, done](const std::vector<GuildData>& shown) {
            guilds = shown;
            done();
        };
    };
    Do([&](auto done) { bobsGuilds->SearchGuilds(bobsId, "ac", keep(done)); });
    ASSERT_EQ(guilds.size(), 1u);
    const std::string id = guilds[0].GuildId;
    Do([&](auto done) { bobsGuilds->JoinGuild(id, bobsId, bobsId, done); });
    std::vector<GuildNotificationData> notes;
    Do([&](auto done) {
        annsGuilds->GuildNotifications(annsId, id, [&notes, done](const auto& shown) {
            notes = shown;
            done();
        });
    });
    ASSERT_EQ(notes.size(), 1u);
    EXPECT_EQ(notes[0].SenderPublicId, bobsId);
    EXPECT_EQ(notes[0].Key(), milliseconds);
    Do([&](auto done) { annsGuilds->AcceptJoinGuild(id, annsId, bobsId, bobsId, done); });
    Do([&](auto done) { bobsGuilds->ListUserGuilds(bobsId, true, keep(done)); });
    EXPECT_EQ(guilds.at(0).JoinStatus, GuildJoinStatus::ACCEPT);

    GuildInfoResponse info;
    const auto look = [&] {
        Do([&](auto done) {
            annsGuilds->GuildInfo(annsId, id, [&info, done](const GuildInfoResponse& shown) {
                info = shown;
                done();
            });
        });
        return info.Members;
    };
    Do([&](auto done) { bobsGuilds->ReqGuildHelp(bobsId, id, "strings", done); });
    EXPECT_EQ(look().at(1).MemberType, GuildMemberType::Member);
    Do([&](auto done) { annsGuilds->SendGuildHelp(annsId, id, info.Members.at(1).RequestMessageKey, done); });
    Do([&](auto done) { bobsGuilds->ClaimGuildHelp(bobsId, id, done); });
    Do([&](auto done) { annsGuilds->PromoteMember(id, annsId, bobsId, done); });
    EXPECT_EQ(look().at(1).MemberType, GuildMemberType::SubLeader);
    Do([&](auto done) { annsGuilds->DemoteMember(id, annsId, bobsId, done); });
    Do([&](auto done) { annsGuilds->UpdateGuild(id, annsId, annsId, {"Smashers", "", "", true, 0}, done); });
    EXPECT_EQ(look().size(), 2u);
    EXPECT_EQ(info.Data.Name, "Smashers");
    EXPECT_EQ(Try([&](auto success, auto failure) { bobsGuilds->KickUser(id, bobsId, annsId, success, failure); }),
              "TEN-403");
    Do([&](auto done) { annsGuilds->KickUser(id, annsId, bobsId, done); });
    EXPECT_EQ(Try([&](auto success, auto failure) { annsGuilds->Translate("de", "Hello", success, failure); }),
              "TEN-404");
    Restart(ann);
    EXPECT_EQ(ann.Caches().PlayerCache.GuildName(), "Smashers");
    Do([&](auto done) { ann.Clients().CreateMetagameGuildClient()->LeaveGuild(id, annsId, annsId, done); });
    ExpectSameAfterRestart(ann);
}

TEST_F(ClientsTest, MatchmakingFindsOpponentsAndLogsMatches) {
    PlayWithoutBots();
    Phone& ann = Open("ann");
    Phone& bob = Open("bob");
    const auto annsMatches = ann.Clients().CreateMatchmakingClient();
    const auto bobsMatches = bob.Clients().CreateMatchmakingClient();
    Do([&](auto done) { annsMatches->RequestMatch({}, done, {}, "Tour1", false); });
    Do([&](auto done) { annsMatches->CancelMatch(done, {}); });
    EXPECT_EQ(Try([&](auto success, auto failure) { annsMatches->CancelMatch(success, failure); }), "TEN-404");

    std::string annsMatch, bobsMatch;
    const auto keep = [](std::string& id) {
        return [&id](const MatchmakingData& match, auto&&...) { id = match.MatchId; };
    };
    const auto haveMatch = [&] { return !annsMatch.empty() && annsMatch == bobsMatch; };
    annsMatches->RequestMatch(keep(annsMatch), {}, {}, "Tour1", false);
    bobsMatches->RequestMatch(keep(bobsMatch), {}, {}, "Tour1", false);
    ASSERT_TRUE(PassUntil(haveMatch));
    EndMatch("metagame.matchmakingRemote.matchEnded");

    const auto log = ann.Clients().CreateBattleLogClient();
    std::vector<BattleLogEntry> history;
    Do([&](auto done) {
        log->GetBattleLogs([&history, done](const auto& shown) {
            history = shown;
            done();
        });
    });
    ASSERT_EQ(history.size(), 1u);
    EXPECT_EQ(history[0].opponent.id, IdOf(bob));
    EXPECT_EQ(log->GetBattleLogs({}), -1) << "the log was loaded a moment ago";

    bool bobWants = false;
    std::string whoWithdrew;
    annsMatches->SubscribeToOpponentRematch([&] { bobWants = true; });
    annsMatches->SubscribeToOpponentRematchCancel([&](const std::string& id) { whoWithdrew = id; });
    bobsMatches->RequestRematch({}, {}, "Tour1", false);
    EXPECT_TRUE(PassUntil([&] { return bobWants; }));
    Do([&](auto done) { bobsMatches->CancelRematch(done, {}); });
    EXPECT_TRUE(PassUntil([&] { return whoWithdrew == IdOf(bob); }));
    annsMatch = bobsMatch = "";
    annsMatches->RequestRematch(keep(annsMatch), {}, "Tour1", false);
    bobsMatches->RequestRematch(keep(bobsMatch), {}, "Tour1", false);
    EXPECT_TRUE(PassUntil(haveMatch));
}

TEST_F(ClientsTest, RegionsArePinged) {
    Phone& ann = Open("ann");
    Platform::CoroutineUtil routines(ann.Engine(), "Routines");
    RegionClient regions(
        ann.Session().Services(), routines,
        [](Platform::Engine&, std::string) -> Platform::Task<std::optional<double>> { co_return 12.0; });
    regions.StartPinging();
    const RegionCache& cache = ann.Caches().RegionCache;
    EXPECT_TRUE(PassUntil([&] { return cache.MatchmakingRegion() == "local"; }));
    EXPECT_EQ(cache.GetPings().at("local"), 12.0);
}

// If a match server runs on the same machine as the back-end, the back-end reports the match server's address as
// 127.0.0.1. Clients on other machines must use the back-end's host name instead.
TEST_F(ClientsTest, LocalMatchServerIsReachedThroughTheBackEndsHost) {
    Phone& ann = Open("ann");
    ann.Session().Services()->backendHost = "host.invalid";
    std::string pinged;
    Platform::CoroutineUtil routines(ann.Engine(), "Routines");
    RegionClient regions(ann.Session().Services(), routines,
                         [&](Platform::Engine&, std::string host) -> Platform::Task<std::optional<double>> {
                             pinged = host;
                             co_return 12.0;
                         });
    regions.StartPinging();
    EXPECT_TRUE(PassUntil([&] { return !pinged.empty(); }));
    EXPECT_EQ(pinged, "host.invalid");

    const auto match = ann.Clients().CreateGameplayClient({"match", "127.0.0.1", 3000, ""}, false);
    std::string failure;
    match->Connect("token", {}, {}, [&](const auto& error) { failure = error.Message; });
    EXPECT_TRUE(PassUntil([&] { return !failure.empty(); }));
    EXPECT_THAT(failure, testing::HasSubstr("host.invalid:3000"));
}

}  // namespace
}  // namespace Metagame
