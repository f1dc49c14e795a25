#include "backend/connector/Allowance.h"
#include "backend/connector/Door.h"
#include "backend/connector/Pace.h"
#include "backend/players/Standings.h"
#include "backend/storage/Schema.h"
#include "core/util/SimpleJson.h"
#include "tests/backend/BackendFixture.h"
#include "tests/core/logging/LogListener.h"

using testing::HasSubstr;

namespace Backend {
namespace {

TEST(Allowance, RefillsOverTime) {
    Allowance allowance(2, std::chrono::minutes(1));
    Marrowvale::DateTime now = *Marrowvale::ParseDateTime("2026-01-05T10:00:00Z");
    EXPECT_TRUE(allowance.Take("ann", now));
    EXPECT_FALSE(allowance.Take("ann", now, 2));
    EXPECT_TRUE(allowance.Take("ann", now));
    EXPECT_FALSE(allowance.Take("ann", now));
    EXPECT_TRUE(allowance.Take("bob", now));
    now += std::chrono::minutes(1);
    EXPECT_TRUE(allowance.Take("ann", now));
}

TEST(Pace, DelaysClientsThatCauseTooMuchWork) {
    using namespace std::chrono_literals;
    auto now = Pace::Clock::now();
    Pace pace;
    EXPECT_EQ(pace.Take(Pace::AtOnce, now), 0ms);
    EXPECT_EQ(pace.Take(1ms, now), 20ms);
    now += 20ms;
    EXPECT_FALSE(pace.IsRested(now));
    EXPECT_EQ(pace.Take(10ms, now), 200ms);
    now += 1min;
    EXPECT_TRUE(pace.IsRested(now));
    EXPECT_EQ(pace.Take(Pace::AtOnce, now), 0ms);
}

TEST(Crowd, FloodingClientsGetOnlyAFractionOfTheTime) {
    using namespace std::chrono_literals;
    struct Flooder {
        Pace pace;
        Pace::Clock::time_point next;
    };
    const auto begin = Pace::Clock::now();
    Crowd crowd;
    std::vector<Flooder> flooders(100, {Pace(), begin});
    for (Flooder& flooder : flooders) EXPECT_EQ(crowd.Take(flooder.pace, Pace::AtOnce, begin), 0ms);
    Pace::Clock::duration work = 0ms;
    for (auto now = begin; now < begin + 1min; now += 10ms) {
        for (Flooder& flooder : flooders) {
            if (flooder.next > now) continue;
            work += 5ms;
            flooder.next = now + crowd.Take(flooder.pace, 5ms, now);
        }
    }
    EXPECT_GT(work, 10s);
    EXPECT_LT(work, 18s);
}

// An IPv6 user has many addresses, and could otherwise use up all connections with them.
TEST(Door, LimitsStrangersPerNetwork) {
    boost::asio::io_context io;
    Door door(io, "127.0.0.1", 0, {});
    std::vector<Door::Stranger> strangers;
    while (strangers.size() < 2000 && (strangers.empty() || strangers.back()))
        strangers.push_back(door.Register("2001:db8::" + std::to_string(strangers.size())));
    EXPECT_FALSE(strangers.back()) << strangers.size();
    EXPECT_TRUE(door.Register("2001:db8:0:1::1"));
    strangers.clear();
    EXPECT_TRUE(door.Register("2001:db8::1"));
}

TEST(Standings, RankPlayersAtEveryPosition) {
    const TemporaryFolder folder;
    Database database(folder / "test.db");
    UpdateSchema(database);
    const auto idOf = [](int rank) { return std::to_string(10000 + rank); };
    // The players after rank 350 all have 0 trophies, like many real players who have just begun.
    for (int rank = 1; rank <= 1000; ++rank) {
        database.Run("INSERT INTO players (publicId, privateId, trophies) VALUES (?, ?, ?)", idOf(rank), idOf(rank),
                     rank <= 350 ? 2000 - rank : 0);
    }
    Standings standings(database);
    EXPECT_EQ(standings.Best(100).back().publicId, idOf(100));
    for (const int rank : {1, 30, 99, 100, 101, 102, 350, 351, 777, 1000}) {
        const Standings::Section section = standings.Around(idOf(rank), rank <= 350 ? 2000 - rank : 0, 100);
        EXPECT_EQ(section.firstRank, std::max(rank - 50, 1));
        for (size_t i = 0; i < section.players.size(); ++i)
            ASSERT_EQ(section.players[i].publicId, idOf(section.firstRank + static_cast<int>(i))) << "around " << rank;
        EXPECT_EQ(section.players.size(), std::min(100u, 1000u - section.firstRank + 1u));
    }
}

// Creating an account is free. Without this limit, an attacker could get around the limits for each player by creating
// thousands of accounts.
TEST_F(BackendTest, LimitsNewAccountsPerAddress) {
    Client client(backend->ConnectorPort(), "127.0.0.2");
    int created = 0;
    while (created < 100 && client.CodeOf("metagame.playerHandler.create") == "TEN-200") ++created;
    EXPECT_EQ(created, 50);
    Pass(std::chrono::minutes(10));
    EXPECT_EQ(client.CodeOf("metagame.playerHandler.create"), "TEN-200");
}

TEST_F(BackendTest, LimitsReportsPerAddress) {
    const std::string report = "{\"text\": \"" + std::string(200'000, 'x') + "\"}";
    const auto send = [&] { return Http("POST", "/reports/Client", report, "", "127.0.0.2"); };
    for (int i = 0; i < 5; ++i) EXPECT_THAT(send(), HasSubstr(" 200"));
    EXPECT_THAT(send(), HasSubstr(" 429"));
}

// A proxy on this machine reports the real address of each client, and the limits must apply to that address. Other
// clients must not be able to pretend that they are a proxy.
TEST_F(BackendTest, LimitsClientsBehindAProxyByTheirOwnAddress) {
    const auto line = [](const std::string& address) { return "PROXY TCP4 " + address + " 192.0.2.1 50000 3233\r\n"; };
    const auto create = [](Client& client) { return client.CodeOf("metagame.playerHandler.create"); };
    Client ann(backend->ConnectorPort(), "127.0.0.1", line("198.51.100.1"));
    for (int i = 0; i < 50; ++i) EXPECT_EQ(create(ann), "TEN-200");
    EXPECT_EQ(create(ann), "TEN-429");
    Client bob(backend->ConnectorPort(), "127.0.0.1", line("198.51.100.2"));
    EXPECT_EQ(create(bob), "TEN-200");
    EXPECT_ANY_THROW(Client(backend->ConnectorPort(), "127.0.0.2", line("198.51.100.3")));
    // These two IPv6 addresses probably belong to the same user.
    Client eve(backend->ConnectorPort(), "127.0.0.1", "PROXY TCP6 2001:db8::1 2001:db8:1::1 50000 3233\r\n");
    for (int i = 0; i < 50; ++i) EXPECT_EQ(create(eve), "TEN-200");
    Client again(backend->ConnectorPort(), "127.0.0.1", "PROXY TCP6 2001:db8::2 2001:db8:1::1 50000 3233\r\n");
    EXPECT_EQ(create(again), "TEN-429");

    const std::string report = "{\"text\": \"" + std::string(200'000, 'x') + "\"}";
    const auto send = [&](const std::string& from, const std::string& told) {
        return Http("POST", "/reports/Client", report, "", from, "X-Real-IP: " + told + "\r\n");
    };
    for (int i = 0; i < 5; ++i) EXPECT_THAT(send("127.0.0.1", "198.51.100.1"), HasSubstr(" 200"));
    EXPECT_THAT(send("127.0.0.1", "198.51.100.1"), HasSubstr(" 429"));
    for (int i = 0; i < 5; ++i) EXPECT_THAT(send("127.0.0.1", "2001:db8::1"), HasSubstr(" 200"));
    EXPECT_THAT(send("127.0.0.1", "2001:db8::2"), HasSubstr(" 429"));
    for (int i = 0; i < 5; ++i) EXPECT_THAT(send("127.0.0.2", "198.51.100.2"), HasSubstr(" 200"));
    EXPECT_THAT(send("127.0.0.2", "198.51.100.3"), HasSubstr(" 429"));
}

TEST_F(BackendTest, StartsANewReportFileWhenTheOldOneIsTooLong) {
    const std::filesystem::path file = folder / "reports/Client.log";
    Platform::WriteFile(file, "{}");
    std::filesystem::resize_file(file, 64 * 1024 * 1024);
    EXPECT_THAT(Http("POST", "/reports/Client", "{}"), HasSubstr(" 200"));
    EXPECT_EQ(Platform::ReadFile(file), "{}\n");
}

// Clients cut off long reports, sometimes in the middle of a character. Such a report must not keep the others in the
// same request from being saved.
TEST_F(BackendTest, AcceptsReportsWithInvalidCharacters) {
    EXPECT_THAT(Http("POST", "/reports/Client", "{\"a\":\"caf\xC3\"}\n{\"b\":1}\n"), HasSubstr(" 200"));
    EXPECT_EQ(Platform::ReadFile(folder / "reports/Client.log"), "{\"a\":\"caf\uFFFD\"}\n{\"b\":1}\n");
}

// A match occupies a slot on a match server even if a player doesn't join it. So players must wait after each missed
// match before they can search again.
TEST_F(BackendTest, PlayersWhoMissAMatchMustWait) {
    ReportRoom();
    Client ann(backend->ConnectorPort());
    ann.Create();
    for (const int pause : {15, 30}) {
        ann.Ask("metagame.matchmakingHandler.findMatch");
        EXPECT_EQ(Get<std::string>(Get<object>(ann.Read(), "body"), "code"), "TEN-200");
        CancelMatch({ann.publicId});
        Pass(std::chrono::seconds(pause - 1));
        const object refusal = ann.Request("metagame.matchmakingHandler.findMatch");
        EXPECT_EQ(Get<std::string>(refusal, "code"), "TEN-429");
        EXPECT_EQ(Get<int>(Client::Payload(refusal), "secondsToWait"), 1);
        Pass(std::chrono::seconds(1));
    }
}

// Somebody who never joins their matches, or gives up at once, could spoil match after match for the same opponent. So
// the matchmaker keeps the two players apart for a while.
TEST_F(BackendTest, OpponentWhoSpoiledAMatchIsNotPairedAgain) {
    PlayWithoutBots();
    Client ann(backend->ConnectorPort()), eve(backend->ConnectorPort()), cid(backend->ConnectorPort());
    for (Client* player : {&ann, &eve, &cid}) player->Create();
    const auto findBot = [&](Client& player) {
        FreeAllSlots();
        player.Ask("metagame.matchmakingHandler.findMatch");
        player.ReadUntil("metagame.matchmakingHandler.matchFound");
        EXPECT_EQ(askedMethod, "createBotMatch");
        EndMatch("metagame.matchmakingRemote.matchEnded");
    };
    for (const bool hasCome : {true, false}) {
        SCOPED_TRACE(hasCome ? "gives up before the first point" : "doesn't join the match");
        FindEachOther(ann, eve);
        if (hasCome) {
            protos::MatchEndedArg report = Report(asked);
            report.set_winnerpoints(0);
            report.set_loserpoints(0);
            report.add_forfeiterpublicids(eve.publicId);
            game->Call<protos::MatchEndedResponse>("backend", "metagame.matchmakingRemote.matchEnded", report);
        } else {
            CancelMatch({eve.publicId});
            Pass(std::chrono::minutes(1));
        }
        findBot(ann);
        for (int again = 0; again < 2; ++again) findBot(eve);
        FreeAllSlots();
        FindEachOther(ann, cid);
        EndMatch("metagame.matchmakingRemote.matchEnded");
        Pass(std::chrono::hours(2));
    }
}

// The match server creates the match, but its response is lost. The player is never told about the match, so missing it
// must not be punished.
TEST_F(BackendTest, MissingAMatchIsNotPunishedIfTheInvitationWasLost) {
    ReportRoom();
    Client ann(backend->ConnectorPort());
    ann.Create();
    const auto find = [&] {
        ann.Ask("metagame.matchmakingHandler.findMatch");
        return Get<std::string>(Get<object>(ann.Read(), "body"), "code");
    };
    isAnswerLost = true;
    EXPECT_EQ(find(), "TEN-500");
    const int32_t place = asked.roomindex();
    CancelMatch({ann.publicId});
    isAnswerLost = false;
    EXPECT_EQ(find(), "TEN-200");
    EXPECT_NE(asked.roomindex(), place) << "the former match may still occupy its place";
}

// A player who has missed one kind of match must also wait before playing any other kind.
TEST_F(BackendTest, MissedMatchDelaysAllKindsOfMatches) {
    PlayWithoutBots();
    Client ann(backend->ConnectorPort()), ben(backend->ConnectorPort());
    for (Client* player : {&ann, &ben}) player->Create();
    Pass(std::chrono::hours(48));
    FindEachOther(ann, ben);
    EndMatch("metagame.matchmakingRemote.matchEnded");
    ann.Ask("metagame.eventsHandler.activateBullseye");
    ann.Ask("metagame.eventsHandler.bullseyePlay", {{"gameMode", 0}});
    ann.ReadUntil("metagame.eventsHandler.bullseyeMatchFound");
    const auto challenge = [](Client& challenger, const Client& other) {
        return challenger.Request("metagame.friendsHandler.createFriendMatch", {{"friendPublicId", other.publicId}});
    };
    const auto join = [](Client& challenged, const object& made) {
        const object match = {{"matchId", Client::Payload(made).at("friendMatchId")}};
        const object reply = challenged.Request("metagame.friendsHandler.friendMatchJoin", match);
        challenged.Ask("metagame.friendsHandler.cancelFriendMatch", match);
        return reply;
    };
    const object early = challenge(ann, ben);
    CancelMatch({ann.publicId});
    const object event = Get<object>(ann.Ask("metagame.eventsHandler.getPlayerBullseye"), "bullseye");
    EXPECT_EQ(Get<int32_t>(event, "ticketsFree"), 3) << "the ticket is returned";

    EXPECT_EQ(ann.CodeOf("metagame.eventsHandler.bullseyePlay", {{"gameMode", 0}}), "TEN-429");
    EXPECT_EQ(ann.CodeOf("metagame.matchmakingHandler.rematch"), "TEN-429");
    // Only Ann is told how long she must wait, because she is the one who missed the match.
    const auto isRefused = [](const object& reply, bool isHerself) {
        const bool tellsHowLong = boost::json::serialize(reply).find("secondsToWait") != std::string::npos;
        return Get<std::string>(reply, "code") == "TEN-429" && tellsHowLong == isHerself;
    };
    EXPECT_TRUE(isRefused(ben.Request("metagame.matchmakingHandler.rematch"), false))
        << "Ben's rematch would be with Ann";
    EXPECT_TRUE(isRefused(join(ben, early), false));
    EXPECT_TRUE(isRefused(join(ann, challenge(ben, ann)), true));
    EXPECT_TRUE(isRefused(challenge(ann, ben), true));
}

// Starting another kind of match must end the search for an opponent. Otherwise, the player could end up in two matches
// and pay for both.
TEST_F(BackendTest, StartingBullseyeEndsTheSearchForAnOpponent) {
    PlayWithoutBots();
    Client ann(backend->ConnectorPort()), ben(backend->ConnectorPort());
    ann.Create();
    Pass(std::chrono::hours(48));
    ann.Ask("metagame.eventsHandler.activateBullseye");
    ann.Ask("metagame.matchmakingHandler.findMatch");
    ann.Ask("metagame.eventsHandler.bullseyePlay", {{"gameMode", 0}});
    ann.ReadUntil("metagame.eventsHandler.bullseyeMatchFound");
    EXPECT_EQ(ann.CodeOf("metagame.matchmakingHandler.cancelMatchmaking"), "TEN-404");
}

TEST_F(BackendTest, LimitsRematchNotificationsToAFormerOpponent) {
    PlayWithoutBots();
    Client ann(backend->ConnectorPort()), ben(backend->ConnectorPort());
    for (Client* player : {&ann, &ben}) player->Create();
    FindEachOther(ann, ben);
    EndMatch("metagame.matchmakingRemote.matchEnded");
    for (int i = 0; i < 10; ++i) {
        ann.Ask("metagame.matchmakingHandler.rematch");
        ann.Ask("metagame.matchmakingHandler.cancelRematch");
    }
    ann.Ask("metagame.friendsHandler.createFriendMatch", {{"friendPublicId", ben.publicId}});
    std::vector<std::string> heard;
    do heard.push_back(Get<std::string>(ben.Read(), "route"));
    while (heard.back() != "metagame.matchmakingHandler.friendMatchRequest");
    EXPECT_EQ(heard.size(), 5u) << "only two cancelled rematches are reported";
}

TEST_F(BackendTest, RematchReturnsToARunningMatch) {
    ReportRoom();
    Client ann(backend->ConnectorPort());
    ann.Create();
    ann.Ask("metagame.matchmakingHandler.findMatch");
    ann.Read();
    EndMatch("metagame.matchmakingRemote.matchEnded");
    ann.Ask("metagame.matchmakingHandler.findMatch");
    const object match = Get<object>(ann.Read(), "body");
    ann.Ask("metagame.matchmakingHandler.rematch");
    EXPECT_EQ(Get<object>(ann.Read(), "body"), match) << "Ann returns to her running match";
}

// While a client searches for an ordinary match, it ignores all other kinds of matches. So if the player is still in a
// match of another kind, the back-end must refuse the search and send the player back to that match.
TEST_F(BackendTest, SearchIsRefusedDuringAMatchOfAnotherKind) {
    ReportRoom();
    Client ann(backend->ConnectorPort());
    ann.Create();
    Pass(std::chrono::hours(48));
    ann.Ask("metagame.eventsHandler.activateBullseye");
    ann.Ask("metagame.eventsHandler.bullseyePlay", {{"gameMode", 0}});
    ann.ReadUntil("metagame.eventsHandler.bullseyeMatchFound");
    EXPECT_EQ(ann.CodeOf("metagame.matchmakingHandler.findMatch"), "TEN-307")
        << "Ann is sent back to her running match";
}

TEST_F(BackendTest, NoRematchWithAPlayerInAnotherMatch) {
    PlayWithoutBots();
    Client ann(backend->ConnectorPort()), ben(backend->ConnectorPort()), cid(backend->ConnectorPort());
    for (Client* player : {&ann, &ben, &cid}) player->Create();
    FindEachOther(ann, ben);
    EndMatch("metagame.matchmakingRemote.matchEnded");
    ann.Ask("metagame.matchmakingHandler.rematch");
    FindEachOther(ann, cid);
    EXPECT_EQ(ben.CodeOf("metagame.matchmakingHandler.rematch"), "TEN-409");
}

// A player who has returned to the hub ignores the invitation to a rematch, and must not pay for it.
TEST_F(BackendTest, NoRematchWithAPlayerWhoHasLeft) {
    PlayWithoutBots();
    Client ann(backend->ConnectorPort()), ben(backend->ConnectorPort());
    for (Client* player : {&ann, &ben}) player->Create();
    FindEachOther(ann, ben);
    EndMatch("metagame.matchmakingRemote.matchEnded");
    const int64_t before = ann.Coins();
    ann.Ask("metagame.matchmakingHandler.rematch");
    ann.ComeBack();
    ben.Ask("metagame.matchmakingHandler.rematch");
    EXPECT_EQ(ann.Coins(), before);
    ann.Ask("metagame.matchmakingHandler.rematch");
    EXPECT_LT(ann.Coins(), before) << "both players are here now";
}

TEST_F(BackendTest, GiftCodesCanBeTypedInSmallLetters) {
    Platform::WriteFile(folder / "codes.json", R"({"Ace": {"softCurrency": 1}, "ACE": {"softCurrency": 2},
                                                   "ÄPFEL-3": {"softCurrency": 4}})");
    for (const auto& [typed, coins] :
         std::map<std::string, int64_t>{{"Ace", 1}, {"ace", 1}, {"ACE", 2}, {"äpfel-3", 4}}) {
        Client ann(backend->ConnectorPort());
        ann.Create();
        const int64_t before = ann.Coins();
        ann.Ask("metagame.cdKeyHandler.claimCdKey", {{"cdkey", typed}});
        EXPECT_EQ(ann.Coins(), before + coins) << typed;
    }
}

TEST_F(BackendTest, GiftCodeGivesGemsForAnOutfitThatThePlayerAlreadyOwns) {
    Platform::WriteFile(folder / "codes.json", R"({"ACE": {"skins": ["skin-alma-night"]},
                                                   "BREAK": {"skins": ["skin-alma-night"]}})");
    Client ann(backend->ConnectorPort());
    ann.Create();
    const auto claim = [&](const char* code) {
        const object reply = ann.Ask("metagame.cdKeyHandler.claimCdKey", {{"cdkey", code}});
        const auto reward = Get<Metagame::PackRewardInfo>(reply, "purchaseReward");
        return std::pair(reward.SkinReward(), reward.HardCurrency);
    };
    EXPECT_EQ(claim("ACE"), std::pair(std::string("skin-alma-night"), 0));
    EXPECT_EQ(claim("BREAK"), std::pair(std::string(), 100));
}

TEST_F(BackendTest, LimitsAttemptsWithWrongGiftCodes) {
    Platform::WriteFile(folder / "codes.json", R"({"right": {"softCurrency": 100}})");
    Client ann(backend->ConnectorPort());
    ann.Create();
    const auto claim = [&](const char* code) {
        return ann.CodeOf("metagame.cdKeyHandler.claimCdKey", {{"cdkey", code}});
    };
    for (int i = 0; i < 10; ++i) EXPECT_EQ(claim("wrong"), "TEN-404");
    EXPECT_EQ(claim("wrong"), "TEN-429");
    EXPECT_EQ(claim("right"), "TEN-429");
    Pass(std::chrono::hours(1));
    EXPECT_EQ(claim(" Right\n"), "TEN-200") << "capital letters, and spaces around a code, don't matter";
    EXPECT_EQ(claim("right"), "TEN-427");
}

// The operator makes a typo in the reward for a gift code, and corrects it after players have tried the code. These
// players must still be able to redeem it.
TEST_F(BackendTest, TypoInARewardDoesNotUseUpItsGiftCode) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    const int64_t before = ann.Coins();
    const auto claim = [&](const char* reward) {
        Platform::WriteFile(folder / "codes.json", std::string(R"({"SORRY": )") + reward + "}");
        return ann.CodeOf("metagame.cdKeyHandler.claimCdKey", {{"cdkey", "SORRY"}});
    };
    std::vector<std::string> faults;
    const LogListener listener([&](const LogEvent& event) { faults.push_back(event.exception); });
    EXPECT_EQ(claim(R"({"softCurency": 500})"), "TEN-400");
    EXPECT_EQ(claim(R"({"items": {"racket-gone": 1}})"), "TEN-400");
    backend->Settle();
    EXPECT_THAT(faults, testing::ElementsAre(testing::HasSubstr("softCurency"), testing::HasSubstr("racket-gone")));
    EXPECT_EQ(claim(R"({"softCurrency": 500})"), "TEN-200");
    EXPECT_EQ(ann.Coins(), before + 500);
}

// Phones in the same network share an IP address. Each of their players must still be able to redeem the same gift
// code.
TEST_F(BackendTest, PlayersAtTheSameAddressCanRedeemTheSameGiftCode) {
    Platform::WriteFile(folder / "codes.json", R"({"right": {"softCurrency": 100}})");
    Client client(backend->ConnectorPort(), "127.0.0.2");
    const auto claim = [&](const char* code) {
        return client.CodeOf("metagame.cdKeyHandler.claimCdKey", {{"cdkey", code}});
    };
    for (int player = 0; player < 14; ++player) {
        client.Create();
        EXPECT_EQ(claim("right"), "TEN-200") << player;
    }
    // Wrong codes must count against the player's limit even if valid codes are entered in between.
    for (int guess = 0; guess < 10; ++guess) {
        EXPECT_EQ(claim("wrong"), "TEN-404");
        EXPECT_EQ(claim("right"), guess < 9 ? "TEN-427" : "TEN-429");
    }
    // A player who enters many wrong codes must not block other players with the same IP address. Only a very large
    // number of wrong codes blocks the whole address.
    for (int player = 1; player < 20; ++player) {
        client.Create();
        EXPECT_EQ(claim("right"), "TEN-200") << player;
        for (int guess = 0; guess < 10; ++guess) EXPECT_EQ(claim("wrong"), "TEN-404");
    }
    client.Create();
    EXPECT_EQ(claim("wrong"), "TEN-429") << "the limit per address counts for new accounts, too";
}

// If a response has a text in "msg", clients believe that the back-end has failed, and restart. So a refusal must leave
// "msg" empty and give its reason in another field.
TEST_F(BackendTest, RefusalHasAReasonButNoMessage) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    const object reply = ann.Request("metagame.friendsHandler.createFriendMatch", {{"friendPublicId", "nobody"}});
    EXPECT_EQ(Get<std::string>(reply, "code"), "TEN-404");
    EXPECT_EQ(Get<std::string>(reply, "msg"), "");
    EXPECT_NE(Get<std::string>(reply, "reason"), "");
}

TEST_F(BackendTest, StrangersCannotFillUpAFriendList) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    std::string stranger;
    const auto befriend = [](Client& client, const boost::json::array& others) {
        return client.CodeOf("metagame.friendsHandler.addFriend", {{"target_names", others}});
    };
    const auto challenge = [](Client& client, const std::string& other) {
        return client.CodeOf("metagame.friendsHandler.createFriendMatch", {{"friendPublicId", other}});
    };
    Client other(backend->ConnectorPort());
    for (int i = 0; i < 201; ++i) {
        other.Create();
        EXPECT_EQ(befriend(other, {boost::json::value(ann.publicId)}), i < 200 ? "TEN-200" : "TEN-409");
    }
    EXPECT_EQ(befriend(ann, {boost::json::value(other.publicId)}), "TEN-200") << "Ann can still add friends herself";
    EXPECT_EQ(befriend(ann, {boost::json::value(other.publicId), boost::json::value(other.publicId)}), "TEN-400");
    for (int i = 0; i < 11; ++i) EXPECT_EQ(challenge(other, ann.publicId), i < 10 ? "TEN-200" : "TEN-429");
    EXPECT_EQ(challenge(ann, other.publicId), "TEN-200") << "other players' challenges don't count against Ann";
}

// Each challenge opens a banner on the other player's screen, even if the challenge is cancelled at once. Without a
// limit, somebody with many accounts could use these banners to annoy a player.
TEST_F(BackendTest, LimitsChallengesByStrangers) {
    Client ann(backend->ConnectorPort()), ben(backend->ConnectorPort());
    for (Client* player : {&ann, &ben}) player->Create();
    ann.Ask("metagame.friendsHandler.addFriend", {{"target_names", boost::json::array{ben.publicId}}});
    const auto bother = [&](Client& challenger) {
        const object reply =
            challenger.Request("metagame.friendsHandler.createFriendMatch", {{"friendPublicId", ann.publicId}});
        if (Get<std::string>(reply, "code") != "TEN-200") return false;
        const std::string id = Get<std::string>(Client::Payload(reply), "friendMatchId");
        challenger.Ask("metagame.friendsHandler.cancelFriendMatch", {{"matchId", id}});
        return true;
    };
    int banners = 0;
    for (int account = 0; account < 4; ++account) {
        Client stranger(backend->ConnectorPort());
        stranger.Create();
        // The stranger adds Ann as a friend, but Ann doesn't add the stranger. This must not allow the stranger to send
        // more challenges.
        stranger.Ask("metagame.friendsHandler.addFriend", {{"target_names", boost::json::array{ann.publicId}}});
        for (int i = 0; i < 4; ++i) banners += bother(stranger);
    }
    EXPECT_EQ(banners, 12);
    EXPECT_TRUE(bother(ben)) << "Ben is Ann's friend";
    Pass(std::chrono::minutes(10));
    Client stranger(backend->ConnectorPort());
    stranger.Create();
    EXPECT_TRUE(bother(stranger));
}

// A player may challenge friends more often than strangers. Two players become friends by playing a friend match,
// because the game has no screen for adding friends.
TEST_F(BackendTest, FriendMatchRaisesTheLimitOfChallenges) {
    ReportRoom();
    Client ann(backend->ConnectorPort()), ben(backend->ConnectorPort());
    for (Client* player : {&ann, &ben}) player->Create();
    const auto challenge = [&] {
        const object made = ann.Ask("metagame.friendsHandler.createFriendMatch", {{"friendPublicId", ben.publicId}});
        return object{{"matchId", made.at("friendMatchId")}};
    };
    ben.Ask("metagame.friendsHandler.friendMatchJoin", challenge());
    ben.ReadUntil("metagame.matchmakingHandler.matchFound");
    EndMatch("metagame.matchmakingRemote.friendMatchEnded");
    for (int i = 0; i < 30; ++i) {
        if (i % 10 == 0) Pass(std::chrono::minutes(1));
        ann.Ask("metagame.friendsHandler.cancelFriendMatch", challenge());
    }
    Pass(std::chrono::minutes(1));
    EXPECT_EQ(ann.CodeOf("metagame.friendsHandler.createFriendMatch", {{"friendPublicId", ben.publicId}}), "TEN-429");
    Pass(std::chrono::minutes(10));
    challenge();
}

}  // namespace
}  // namespace Backend
