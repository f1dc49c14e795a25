#include "backend/players/Dates.h"
#include "backend/storage/Script.h"
#include "backend/topics/Texts.h"
#include "model/people/UIRankingEntry.h"
#include "tests/backend/Assets.h"
#include "tests/backend/BackendFixture.h"
#include "tests/core/HttpTestServer.h"

namespace Backend {
namespace {

// Waits until the client is told that another player has this status. Returns how many status notifications have
// arrived by then.
int WaitForStatus(Client& client, const std::string& status) {
    for (int news = 1;; ++news) {
        const object push = client.ReadUntil("metagame.friendsHandler.statusNotification");
        if (Get<std::string>(Get<object>(push, "payload"), "status") == status) return news;
    }
}

// Invisible characters must be removed from names. Otherwise, two clubs could have names that look the same.
TEST(Names, ContainOnlyVisibleCharacters) {
    for (const auto& [typed, name] : std::map<std::string, std::string>{
             {" Aces\u200B ", "Aces"},
             {"\u202EsecA", "secA"},
             {"\u200B", ""},
             {"\u200D\u200D", ""},
             {"\u3164", ""},
             {"Aces\U000E0067", "Aces"},
             {"\U0001F3F4\U000E0067\U000E0062\U000E0073\U000E0063\U000E0074\U000E007F",
              "\U0001F3F4\U000E0067\U000E0062\U000E0073\U000E0063\U000E0074\U000E007F"},
             {"\U0001F469\u200D\U0001F680 \u2764\uFE0F", "\U0001F469\u200D\U0001F680 \u2764\uFE0F"},
             {"\u0645\u06CC\u200C\u062F\u0627", "\u0645\u06CC\u200C\u062F\u0627"}}) {
        EXPECT_EQ(CleanText(typed, 16), name) << typed;
    }
}

TEST_F(BackendTest, FriendsCanChallengeEachOther) {
    ReportRoom();
    Client ann(backend->ConnectorPort());
    ann.Create();
    std::string bobsToken;
    {
        Client bob(backend->ConnectorPort());
        bob.Create();
        bobsToken = bob.accessToken;
        ann.Ask("metagame.friendsHandler.addFriend", {{"uid", ""}, {"target_names", boost::json::array{bob.publicId}}});
    }
    WaitForStatus(ann, "offline");
    std::optional<Client> bob(std::in_place, backend->ConnectorPort());
    bob->LogIn(bobsToken);
    WaitForStatus(ann, "playing");
    bob->FinishFirstLessons();
    WaitForStatus(ann, "online");
    const object list = bob->Ask("metagame.friendsHandler.listFriends");
    const auto friends = Utils::GetObjects(
        list, "players", [&](const object& row) { return Metagame::UIRankingEntry::FromJson(row, "", "default"); });
    ASSERT_EQ(friends.size(), 2u);
    EXPECT_TRUE(friends[0].IsOnline() && friends[1].IsOnline() && !friends[0].DiffStack);

    const std::string bobsId = friends[0].PublicId == ann.publicId ? friends[1].PublicId : friends[0].PublicId;
    const object challenge =
        ann.Ask("metagame.friendsHandler.createFriendMatch", {{"friendPublicId", bobsId}, {"tour", "Tour1"}});
    const object request = Get<object>(bob->Read(), "body");
    EXPECT_EQ(Get<object>(request, "payload"), challenge);
    RunScript(folder.path, "UPDATE players SET maxTrophies = 500 WHERE publicId = '" + ann.publicId + "'");
    const object join = {{"matchId", Get<std::string>(challenge, "friendMatchId")}};
    EXPECT_EQ(ann.CodeOf("metagame.friendsHandler.friendMatchJoin", join), "TEN-404")
        << "players can't join their own challenge";
    bob->Ask("metagame.friendsHandler.friendMatchJoin", join);
    EXPECT_EQ(Get<std::string>(bob->ReadUntil("metagame.matchmakingHandler.matchFound"), "matchType"), "friendMatch");
    EXPECT_EQ(askedMethod, "createFriendMatch");
    EXPECT_EQ(asked.teama(0).maxtrophies(), asked.teamb(0).maxtrophies()) << "only one player gets help for beginners";
    bob.reset();
    WaitForStatus(ann, "offline");
    bob.emplace(backend->ConnectorPort()).LogIn(bobsToken);
    WaitForStatus(ann, "playing");  // Bob has returned to his match
    const auto outcomes = EndMatch("metagame.matchmakingRemote.friendMatchEnded").payload().players();
    EXPECT_EQ(outcomes.at(ann.publicId).softcurrencydelta(), 0);
}

TEST_F(BackendTest, FriendListShowsWhenAFriendWasLastOnline) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    {
        Client bob(backend->ConnectorPort());
        bob.Create();
        ann.Ask("metagame.friendsHandler.addFriend", {{"uid", ""}, {"target_names", boost::json::array{bob.publicId}}});
        Pass(std::chrono::hours(1));
    }
    WaitForStatus(ann, "offline");
    const std::string now = DateText(Now());
    Pass(std::chrono::hours(1));
    const object list = ann.Ask("metagame.friendsHandler.listFriends");
    const auto lastHere = Utils::GetObjects(list, "players", [&](const object& row) {
        return Get<std::string>(row, "publicId") == ann.publicId ? now : Get<std::string>(row, "updatedAt");
    });
    EXPECT_EQ(lastHere, std::vector(2, now));
}

// Two friends who want to play might challenge each other at the same moment.
TEST_F(BackendTest, ChallengingEachOtherStartsTheMatch) {
    Client ann(backend->ConnectorPort()), bob(backend->ConnectorPort());
    for (Client* client : {&ann, &bob}) client->Create();
    const auto challenge = [](Client& one, const Client& other) {
        return Get<std::string>(
            one.Ask("metagame.friendsHandler.createFriendMatch", {{"friendPublicId", other.publicId}}),
            "friendMatchId");
    };
    EXPECT_EQ(challenge(ann, bob), challenge(bob, ann));
    for (Client* client : {&ann, &bob}) {
        EXPECT_EQ(Get<std::string>(client->ReadUntil("metagame.matchmakingHandler.matchFound"), "code"), "TEN-503");
        // The match is cancelled, because there is no match server.
        client->ReadUntil("metagame.matchmakingHandler.friendMatchCancelled");
    }
    ReportRoom();
    challenge(ann, bob);
    challenge(bob, ann);
    for (Client* client : {&ann, &bob})
        EXPECT_EQ(Get<std::string>(client->ReadUntil("metagame.matchmakingHandler.matchFound"), "code"), "TEN-200");
}

// The back-end's disk is full while a player accepts a friend's challenge, or just after their match was created. As
// soon as there is space again, the two must be able to play.
TEST_F(BackendTest, FriendsCanPlayAgainAfterTheDatabaseHasFailed) {
    Client ann(backend->ConnectorPort()), bob(backend->ConnectorPort());
    for (Client* client : {&ann, &bob}) client->Create();
    const auto play = [&] {
        FreeAllSlots();
        ann.Ask("metagame.friendsHandler.createFriendMatch", {{"friendPublicId", bob.publicId}});
        const object challenge = bob.ReadUntil("metagame.matchmakingHandler.friendMatchRequest");
        bob.Ask("metagame.friendsHandler.friendMatchJoin",
                {{"matchId", Client::Payload(challenge).at("friendMatchId")}});
        const object match = bob.ReadUntil("metagame.matchmakingHandler.matchFound");
        CancelMatch();
        return Get<std::string>(match, "code");
    };
    for (const auto& [change, code] :
         {std::pair("INSERT ON matches", "TEN-500"), {"DELETE ON challenges", "TEN-200"}}) {
        RunScript(folder.path, std::string("CREATE TRIGGER fullDisk BEFORE ") + change +
                                   " BEGIN SELECT RAISE(ABORT, 'the disk is full'); END");
        EXPECT_EQ(play(), code) << change;
        RunScript(folder.path, "DROP TRIGGER fullDisk");
        backend->Settle();
        EXPECT_EQ(play(), "TEN-200") << change;
    }
}

// The ranking must include friends and online players, even if hundreds of other players are ranked between them and
// the player who looks at the ranking.
TEST_F(BackendTest, RankingCanIncludeFriendsAndOnlinePlayers) {
    ReportRoom();
    Client ann(backend->ConnectorPort()), ben(backend->ConnectorPort()), cid(backend->ConnectorPort());
    for (Client* client : {&ann, &ben, &cid}) client->Create();
    const object challenge = ann.Ask("metagame.friendsHandler.createFriendMatch", {{"friendPublicId", cid.publicId}});
    cid.Ask("metagame.friendsHandler.friendMatchJoin", {{"matchId", Get<std::string>(challenge, "friendMatchId")}});
    cid.ReadUntil("metagame.matchmakingHandler.matchFound");
    EndMatch("metagame.matchmakingRemote.friendMatchEnded");
    RunScript(folder.path,
              "WITH RECURSIVE n (i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 400) "
              "INSERT INTO players (publicId, privateId, trophies) SELECT 'p' || i, 'p' || i, i FROM n;"
              "UPDATE players SET trophies = 1000 WHERE publicId = '" +
                  ben.publicId + "'; UPDATE players SET trophies = 200 WHERE publicId = '" + cid.publicId + "'");
    Restart();
    for (Client* client : {&ann, &ben}) client->ComeBack();

    const auto ask = [&](const object& body) {
        std::map<std::string, int64_t> ranks;
        int64_t last = 0;
        const object list = ann.Ask("metagame.rankingHandler.getPlayersAroundPlayerGlobal", body);
        for (const auto& row : list.at("players").as_array()) {
            const int64_t rank = row.at("rank").as_int64();
            EXPECT_GT(rank, std::exchange(last, rank));
            ranks[Get<std::string>(row.as_object(), "publicId")] = rank;
        }
        EXPECT_TRUE(ranks.contains(ann.publicId));
        return ranks;
    };
    const auto company = ask({{"withCompany", true}});
    EXPECT_EQ(company.at(ben.publicId), 1);
    EXPECT_NEAR(static_cast<double>(company.at(cid.publicId)), 202, 1) << "another player has equally many trophies";
    ben.FinishFirstLessons();
    WaitForStatus(ann, "online");

    const auto neighbours = ask({});
    EXPECT_FALSE(neighbours.contains(ben.publicId) || neighbours.contains(cid.publicId))
        << "without company, the list shows only neighbours in the ranking";
}

TEST_F(BackendTest, ChallengeIsWithdrawnWhenTheChallengerLeaves) {
    Client ann(backend->ConnectorPort());
    auto bob = std::make_unique<Client>(backend->ConnectorPort());
    ann.Create();
    bob->Create();
    bob->FinishFirstLessons();
    ann.Ask("metagame.rankingHandler.getPlayersAroundPlayerGlobal");
    const object challenge = bob->Ask("metagame.friendsHandler.createFriendMatch", {{"friendPublicId", ann.publicId}});
    const std::string token = bob->accessToken;
    const auto leave = [&] {
        bob.reset();
        WaitForStatus(ann, "offline");
    };
    leave();
    Pass(std::chrono::seconds(10));
    bob = std::make_unique<Client>(backend->ConnectorPort());
    bob->LogIn(token);
    WaitForStatus(ann, "online");
    leave();
    Pass(std::chrono::seconds(10));
    EXPECT_EQ(
        Get<boost::json::array>(Get<object>(ann.Ask("metagame.playerHandler.getPlayer"), "player"), "friendMatches")
            .size(),
        1u)
        << "Bob may still come back";
    Pass(std::chrono::seconds(10));
    ann.ReadUntil("metagame.matchmakingHandler.friendMatchCancelled");
}

// Players are notified when the status of a neighbour in the ranking changes. A neighbour who starts and cancels one
// search after another must not flood them with notifications.
TEST_F(BackendTest, NeighboursInTheRankingGetFewStatusNotifications) {
    patience = std::chrono::minutes(1);
    Restart();
    Client ann(backend->ConnectorPort());
    ann.Create();
    {
        Client bob(backend->ConnectorPort());
        bob.Create();
        ann.Ask("metagame.rankingHandler.getPlayersAroundPlayerGlobal");
        for (int i = 0; i < 100; ++i) {
            bob.Ask("metagame.matchmakingHandler.findMatch");
            bob.Ask("metagame.matchmakingHandler.cancelMatchmaking");
        }
    }
    EXPECT_LT(WaitForStatus(ann, "offline"), 50);
}

// Ann's game has lost its connection and given up the search for a match, but the back-end hasn't noticed that yet.
// When she logs in again, the back-end must end the search, too.
TEST_F(BackendTest, LoggingInAgainEndsTheSearchForAMatch) {
    PlayWithoutBots();
    Client dead(backend->ConnectorPort()), ben(backend->ConnectorPort());
    for (Client* player : {&dead, &ben}) player->Create();
    dead.FinishFirstLessons();
    ben.Ask("metagame.rankingHandler.getPlayersAroundPlayerGlobal");
    dead.Ask("metagame.matchmakingHandler.findMatch");
    WaitForStatus(ben, "finding");
    Client ann(backend->ConnectorPort());
    ann.LogIn(dead.accessToken);
    WaitForStatus(ben, "online");
    ben.Ask("metagame.matchmakingHandler.findMatch");
    EXPECT_EQ(ben.CodeOf("metagame.matchmakingHandler.cancelMatchmaking"), "TEN-200")
        << "Ben is still waiting for an opponent";
}

// If the response to a challenge is lost, the game sends the challenge again.
TEST_F(BackendTest, RepeatedChallengeCountsOnce) {
    Client ann(backend->ConnectorPort()), ben(backend->ConnectorPort());
    for (Client* client : {&ann, &ben}) client->Create();
    const auto challenge = [&] {
        return ann.Ask("metagame.friendsHandler.createFriendMatch", {{"friendPublicId", ben.publicId}});
    };
    const object first = challenge();
    EXPECT_EQ(challenge(), first);
    const object player = Get<object>(ben.Ask("metagame.playerHandler.getPlayer"), "player");
    EXPECT_EQ(Get<boost::json::array>(player, "friendMatches"), boost::json::array{first});
}

TEST_F(BackendTest, AcceptedChallengeStartsTheMatchOnceTheChallengerReconnects) {
    ReportRoom();
    Client ben(backend->ConnectorPort());
    ben.Create();
    std::string annsToken;
    {
        Client ann(backend->ConnectorPort());
        ann.Create();
        annsToken = ann.accessToken;
        ben.Ask("metagame.friendsHandler.addFriend", {{"uid", ""}, {"target_names", boost::json::array{ann.publicId}}});
        ann.Ask("metagame.friendsHandler.createFriendMatch", {{"friendPublicId", ben.publicId}});
    }
    const object challenge = Get<object>(ben.ReadUntil("metagame.matchmakingHandler.friendMatchRequest"), "payload");
    WaitForStatus(ben, "offline");
    ben.Ask("metagame.friendsHandler.friendMatchJoin", {{"matchId", Get<std::string>(challenge, "friendMatchId")}});
    Client ann(backend->ConnectorPort());
    ann.LogIn(annsToken);
    Pass(std::chrono::seconds(1));
    for (Client* client : {&ann, &ben})
        EXPECT_EQ(Get<std::string>(client->ReadUntil("metagame.matchmakingHandler.matchFound"), "code"), "TEN-200");
}

// The opponent has lost the connection during the match, and is still offline when the player asks for a rematch.
TEST_F(BackendTest, RematchIsCancelledIfTheOpponentIsOffline) {
    PlayWithoutBots();
    Client ann(backend->ConnectorPort());
    ann.Create();
    {
        Client ben(backend->ConnectorPort());
        ben.Create();
        ann.Ask("metagame.friendsHandler.addFriend", {{"uid", ""}, {"target_names", boost::json::array{ben.publicId}}});
        FindEachOther(ann, ben);
    }
    WaitForStatus(ann, "offline");
    EndMatch("metagame.matchmakingRemote.matchEnded");
    ann.Ask("metagame.matchmakingHandler.rematch");
    ann.ReadUntil("metagame.matchmakingHandler.rematchCancelled");
}

TEST_F(BackendTest, UnansweredChallengeEndsAfterThreeMinutes) {
    Client ann(backend->ConnectorPort()), bob(backend->ConnectorPort());
    for (Client* client : {&ann, &bob}) client->Create();
    const object body{{"friendPublicId", bob.publicId}, {"tour", "Tour1"}};
    const object challenge = ann.Ask("metagame.friendsHandler.createFriendMatch", body);
    EXPECT_EQ(Get<std::string>(bob.Read(), "route"), "metagame.matchmakingHandler.friendMatchRequest");
    Pass(std::chrono::minutes(3));
    for (Client* client : {&ann, &bob}) {
        EXPECT_EQ(Get<std::string>(client->Read(), "route"), "metagame.matchmakingHandler.friendMatchCancelled");
    }
    EXPECT_EQ(bob.CodeOf("metagame.friendsHandler.friendMatchJoin",
                         {{"matchId", Get<std::string>(challenge, "friendMatchId")}}),
              "TEN-404");
}

// While the back-end waits for the translation service, it must still answer other players.
TEST_F(BackendTest, TranslatesChatMessagesWithoutBlockingOthers) {
    std::promise<void> mayAnswer;
    const HttpTestServer translator([&, wait = mayAnswer.get_future().share()](const HttpTestServer::Request& request) {
        wait.wait();
        const object asked = Platform::Json::Parse(request.body).as_object();
        return HttpTestServer::Response{
            .body = Platform::Json::Write(object{{"translatedText", Get<std::string>(asked, "target") + ": Hallo"}})};
    });
    translatorUrl = translator.Url("/translate");
    Restart();
    Client ann(backend->ConnectorPort()), ben(backend->ConnectorPort());
    for (Client* player : {&ann, &ben}) player->Create();
    ann.Tell({.id = 100, .route = "metagame.guildHandler.translate", .body = R"({"to": "de-DE", "query": "Hello"})"});
    ben.Ask("metagame.playerHandler.getPlayer");
    mayAnswer.set_value();
    const object answer = Platform::Json::Parse(ann.Receive().body).as_object();
    EXPECT_EQ(Get<std::string>(Client::Payload(answer), "target"), "de: Hallo");
}

TEST_F(BackendTest, GuildLeaderCanAcceptAndKickMembers) {
    Client ann(backend->ConnectorPort()), bob(backend->ConnectorPort()), eve(backend->ConnectorPort());
    for (Client* client : {&ann, &bob, &eve}) client->Create();
    const auto call = [](Client& client, const char* method, object body) {
        return client.Request(std::string("metagame.guildHandler.") + method, std::move(body));
    };
    const auto codeOf = [&](Client& client, const char* method, object body) {
        return Get<std::string>(call(client, method, std::move(body)), "code");
    };
    const object founding = {{"name", "Aces"},
                             {"desc", "We serve"},
                             {"open", false},
                             {"avatar", "star@red"},
                             {"metadata", object{{"min", 0}}}};
    EXPECT_EQ(codeOf(ann, "createGuild", founding), "TEN-409") << "Ann can't pay for a guild";
    for (Client* client : {&ann, &eve}) client->Buy("tennis.gems.1");
    const object guild = Get<object>(Client::Payload(call(ann, "createGuild", founding)), "data");
    const std::string id = Get<std::string>(guild, "guild_id");
    EXPECT_EQ(codeOf(eve, "createGuild", {{"name", "ACES"}}), "TEN-618");

    // When players search for a guild's name, SQL's special characters must have no effect.
    for (const auto& [name, count] :
         {std::pair("ac%", 1u), {"a c", 1u}, {"%", 1u}, {"_ces", 0u}, {"' OR 1 = 1 --", 0u}}) {
        EXPECT_EQ(Get<boost::json::array>(Client::Payload(call(bob, "searchGuilds", {{"name", name}})), "data").size(),
                  count)
            << name;
    }
    const auto about = [&](const Client& target) { return object{{"guild_id", id}, {"target_uid", target.publicId}}; };
    const auto countMembers = [&] {
        return Get<boost::json::array>(Client::Payload(call(ann, "guildInfo", {{"guild_id", id}})), "members").size();
    };
    EXPECT_EQ(Client::Payload(call(bob, "joinGuild", {{"guild_id", id}})), object()) << "Bob has only asked to join";
    EXPECT_EQ(countMembers(), 1u);
    EXPECT_EQ(codeOf(bob, "leaveGuild", {{"guild_id", id}}), "TEN-200") << "Bob withdraws the request";
    EXPECT_EQ(codeOf(ann, "acceptJoinGuild", about(bob)), "TEN-404");
    EXPECT_EQ(codeOf(bob, "joinGuild", {{"guild_id", id}}), "TEN-200");
    object asAnn = about(bob);
    asAnn["admin_uid"] = ann.publicId;
    EXPECT_EQ(codeOf(eve, "acceptJoinGuild", asAnn), "TEN-403") << "Eve claims to be Ann";
    EXPECT_EQ(codeOf(eve, "acceptJoinGuild", about(bob)), "TEN-403") << "Eve isn't a member";
    EXPECT_EQ(codeOf(bob, "acceptJoinGuild", about(bob)), "TEN-403") << "Bob can't accept his own request";
    const object notes = Client::Payload(call(ann, "guildNotifications", {{"guild_id", id}}));
    EXPECT_EQ(Get<std::string>(Get<boost::json::array>(notes, "data").at(0).as_object(), "sender_id"), bob.publicId);
    EXPECT_EQ(codeOf(ann, "acceptJoinGuild", about(bob)), "TEN-200");
    EXPECT_EQ(Get<std::string>(Get<object>(bob.Ask("metagame.playerHandler.getPlayer"), "player"), "guildName"),
              "Aces");
    EXPECT_EQ(codeOf(bob, "kickUser", about(ann)), "TEN-403");

    // Members of a guild can give each other racket strings. Each member can help only once per request.
    EXPECT_EQ(codeOf(bob, "reqGuildHelp", {{"req_type", "strings"}}), "TEN-200");
    const object info = Client::Payload(call(ann, "guildInfo", {{"guild_id", id}}));
    const object asking = Get<boost::json::array>(info, "members").at(1).as_object();
    const std::string key = Get<std::string>(asking, "request_message_key");
    EXPECT_EQ(Get<int64_t>(asking, "requested_at"), Marrowvale::ToEpoch(Now()));
    EXPECT_EQ(codeOf(ann, "sendGuildHelp", {{"req_key", key}}), "TEN-200");
    EXPECT_EQ(codeOf(ann, "sendGuildHelp", {{"req_key", key}}), "TEN-427");
    EXPECT_EQ(codeOf(eve, "sendGuildHelp", {{"req_key", key}}), "TEN-404");
    for (const auto& [reader, hasHelped] : {std::pair(&ann, true), {&bob, false}}) {
        const object seen = Client::Payload(call(*reader, "guildInfo", {{"guild_id", id}}));
        EXPECT_EQ(seen.at("members").at(1).at("has_helped").as_bool(), hasHelped) << reader->publicId;
    }
    const object strings = Client::Payload(call(bob, "claimGuildHelp", {}));
    EXPECT_EQ(Get<int32_t>(Get<boost::json::array>(strings, "itemsReward").at(0).as_object(), "itemAmount"), 2);
    EXPECT_EQ(codeOf(bob, "claimGuildHelp", {}), "TEN-404");
    EXPECT_EQ(codeOf(ann, "sendGuildHelp", {{"req_key", key}}), "TEN-427") << "members can still help only once";

    EXPECT_EQ(codeOf(ann, "kickUser", about(bob)), "TEN-200");
    EXPECT_EQ(codeOf(bob, "leaveGuild", {{"guild_id", id}}), "TEN-200") << "Bob was already kicked";
    const auto mayJoin = [&] {
        const object list = Client::Payload(call(bob, "searchGuilds", {{"name", "Aces"}}));
        const object suggested = Client::Payload(call(bob, "listUserGuilds", {{"has_recommended", true}}));
        const bool isSuggested = !Get<boost::json::array>(suggested, "data").empty();
        EXPECT_EQ(list.at("data").at(0).at("join_status").as_int64() == 0, isSuggested);
        return isSuggested;
    };
    EXPECT_EQ(codeOf(bob, "joinGuild", {{"guild_id", id}}), "TEN-403") << "kicked players can't rejoin for two weeks";
    EXPECT_FALSE(mayJoin());
    Pass(std::chrono::days(15));
    EXPECT_TRUE(mayJoin());

    // Leaving and rejoining the guild must not let a player ask for help again right away.
    EXPECT_EQ(codeOf(ann, "updateGuild", {{"guild_id", id}, {"open", true}}), "TEN-200");
    for (const char* code : {"TEN-200", "TEN-409"}) {
        EXPECT_EQ(codeOf(eve, "joinGuild", {{"guild_id", id}}), "TEN-200");
        EXPECT_EQ(codeOf(eve, "reqGuildHelp", {}), code);
        EXPECT_EQ(codeOf(eve, "leaveGuild", {{"guild_id", id}}), "TEN-200");
    }
    EXPECT_EQ(codeOf(ann, "updateGuild", {{"guild_id", id}, {"open", false}}), "TEN-200");
    EXPECT_EQ(codeOf(bob, "joinGuild", {{"guild_id", id}}), "TEN-200");
    EXPECT_EQ(codeOf(ann, "leaveGuild", {{"guild_id", id}}), "TEN-200");
    EXPECT_EQ(codeOf(bob, "guildInfo", {{"guild_id", id}}), "TEN-404") << "the empty guild was deleted";
}

// At most five members can help with a request for racket strings. Collecting the strings early must not change that.
TEST_F(BackendTest, FiveGuildMembersCanHelpWithStrings) {
    std::deque<Client> helpers;
    for (int i = 0; i < 6; ++i) helpers.emplace_back(backend->ConnectorPort()).Create();
    Client bob(backend->ConnectorPort());
    bob.Create();
    bob.Buy("tennis.gems.1");
    const auto routeOf = [](const char* method) { return std::string("metagame.guildHandler.") + method; };
    const object founded =
        bob.Ask(routeOf("createGuild"),
                {{"name", "Aces"}, {"desc", ""}, {"open", true}, {"avatar", ""}, {"metadata", object{{"min", 0}}}});
    const object guild = {{"guild_id", founded.at("data").at("guild_id")}};
    for (Client& helper : helpers) helper.Ask(routeOf("joinGuild"), guild);

    struct Standing {
        std::string request;
        int64_t toTake, helpers;
        bool operator==(const Standing&) const = default;
    };
    const auto look = [&] {
        const object info = helpers.front().Ask(routeOf("guildInfo"), guild);
        const object& asking = info.at("members").at(0).as_object();
        return Standing{Get<std::string>(asking, "request_message_key"), Get<int64_t>(asking, "helped_count"),
                        Get<int64_t>(asking, "helper_count")};
    };
    const auto help = [&](size_t from, size_t to) {
        for (size_t i = from; i < to; ++i) helpers[i].Ask(routeOf("sendGuildHelp"), {{"req_key", look().request}});
    };
    const auto take = [&] {
        const object taken = bob.Ask(routeOf("claimGuildHelp"));
        return taken.at("itemsReward").at(0).at("itemAmount").as_int64();
    };

    bob.Ask(routeOf("reqGuildHelp"));
    const std::string first = look().request;
    help(0, 1);
    EXPECT_EQ(take(), 2);
    EXPECT_EQ(look(), (Standing{first, 0, 1}));
    help(1, 5);
    EXPECT_EQ(helpers[5].CodeOf(routeOf("sendGuildHelp"), {{"req_key", first}}), "TEN-409")
        << "five members have already helped";
    EXPECT_EQ(take(), 8);
    EXPECT_EQ(look().request, "");
    EXPECT_EQ(bob.CodeOf(routeOf("reqGuildHelp")), "TEN-409") << "the last request was too recent";

    // A player can ask for help again after eight hours. The old request then ends, but only if somebody has helped and
    // the player has collected the strings.
    Pass(std::chrono::hours(8));
    bob.Ask(routeOf("reqGuildHelp"));
    const std::string second = look().request;
    Pass(std::chrono::hours(8));
    EXPECT_EQ(look(), (Standing{second, 0, 0}));
    help(0, 1);
    EXPECT_EQ(look(), (Standing{second, 1, 1}));
    EXPECT_EQ(take(), 2);
    EXPECT_EQ(look().request, "");
    bob.Ask(routeOf("reqGuildHelp"));
    help(0, 1);
    EXPECT_EQ(take(), 2);
    Pass(std::chrono::hours(8));
    EXPECT_EQ(look().request, "");
}

TEST_F(BackendTest, GuildSearchIgnoresCaseAndPunctuation) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    RunScript(folder.path, R"(
        INSERT INTO guilds (guildId, creatorId, name, description, avatar, open, min, createdAt)
            SELECT key, '', value, '', '', 1, 0, 0
            FROM json_each('["Net-Ninjas", "St. Pauli", "Ace''s Club", "Smile \uD83D\uDE00 Club", "\u0130zmir \u00D6", "Full"]');
        UPDATE guilds SET min = 100 WHERE name = 'St. Pauli';
        WITH RECURSIVE numbers (number) AS (SELECT 1 UNION ALL SELECT number + 1 FROM numbers WHERE number < 100)
            INSERT INTO guildMembers (guildId, player, type, since, assistCount, helpedCount, requestKey, helpers)
                SELECT iif(number <= 3, 1, 5), number, 2, 7000, 0, 0, '', '[]' FROM numbers
                UNION ALL SELECT 5, 'more' || number, 2, 7000, 0, 0, '', '[]' FROM numbers WHERE number <= 3;)");
    const auto namesOf = [](const object& found) {
        std::vector<std::string> names;
        for (const auto& guild : Get<boost::json::array>(found, "data"))
            names.push_back(Get<std::string>(guild.as_object(), "name"));
        return names;
    };
    // The game's search field removes spaces and punctuation from the typed name, and appends a "%". The back-end must
    // still find the guild.
    for (const auto& [typed, name] : std::map<std::string, std::string>{{"netninjas%", "Net-Ninjas"},
                                                                        {"StPauli%", "St. Pauli"},
                                                                        {"Aces%", "Ace's Club"},
                                                                        {"SmileClub%", "Smile \U0001F600 Club"},
                                                                        {"izmir\u00F6%", "\u0130zmir \u00D6"}}) {
        EXPECT_THAT(namesOf(ann.Ask("metagame.guildHandler.searchGuilds", {{"name", typed}})),
                    testing::ElementsAre(name))
            << typed;
    }
    EXPECT_EQ(namesOf(ann.Ask("metagame.guildHandler.searchGuilds", {{"name", ""}})).size(), 6u);

    const object list = ann.Ask("metagame.guildHandler.listUserGuilds", {{"has_recommended", true}});
    const std::vector<std::string> suggested = namesOf(list);
    EXPECT_EQ(suggested.size(), 5u) << "full guilds aren't suggested";
    EXPECT_EQ(suggested.back(), "St. Pauli") << "guilds that Ann can't join yet come last";
    EXPECT_LT(Platform::Json::Write(list).size(), 2000u) << "the list omits data for members";
}

TEST_F(BackendTest, LinkedIdentityRestoresTheAccount) {
    Client ann(backend->ConnectorPort()), later(backend->ConnectorPort());
    ann.Create();
    later.Create();
    const auto identity = [](const char* token) {
        return object{{"providerUserId", "g-1"}, {"providerUserToken", token}};
    };
    const char* ask = "metagame.accountsHandler.getPlayerCredentialsWithGooglePlay";
    const char* link = "metagame.accountsHandler.linkGooglePlayAccount";
    EXPECT_EQ(ann.CodeOf(ask, identity("test:g-1")), "TEN-400") << "no identity is linked yet";
    ann.Ask(link, identity("test:g-1"));
    for (const char* forged : {"", "test:g-2", "anything"}) {
        EXPECT_EQ(later.CodeOf(ask, identity(forged)), "TEN-401");
        EXPECT_EQ(later.CodeOf(link, identity(forged)), "TEN-401");
    }
    EXPECT_EQ(later.CodeOf(link, identity("test:g-1")), "TEN-409") << "the identity is linked to another player";
    const object found = later.Ask(ask, identity("test:g-1"));
    EXPECT_EQ(Get<std::string>(found, "playerAccessToken"), ann.accessToken);
    backend.reset();
    EXPECT_EQ(Platform::ReadFile(folder / "backend.db").find(ann.accessToken), std::string::npos);
}

// The newest mail comes first. If a mail was sent before its reader's account was created, it gets the date of the
// account.
TEST_F(BackendTest, ShowsMailsAndTheirRewards) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    const int64_t came = Marrowvale::ToEpoch(Now());
    const auto mail = [&](const Client& reader) {
        const std::string reply =
            Http("GET", "/public/news?game=tennis&player=" + reader.publicId + "&platform=x", "", "");
        return Platform::Json::Parse(reply.substr(reply.find("\r\n\r\n") + 4)).as_array().at(0).as_object();
    };
    EXPECT_EQ(Get<int64_t>(mail(ann), "releaseEpoch"), came);
    EXPECT_FALSE(Get<bool>(mail(ann), "claimed"));
    ann.Ask("metagame.claimsHandler.claimReward", {{"claimId", Get<std::string>(mail(ann), "id")}});
    EXPECT_TRUE(Get<bool>(mail(ann), "claimed"));

    const Assets assets;
    assets.Edit("Rewards", "\"mails\": [",
                R"("mails": [{"id": "rain", "message": "Sorry for the rain!", "sentAt": "2026-12-22T13:00:00Z",
                   "reward": {"items": {"string-spring": 5}}},)");
    assetsFolder = assets.folder.path;
    Restart();
    ann.ComeBack();
    const auto claim = [&] { return ann.CodeOf("metagame.claimsHandler.claimReward", {{"claimId", "rain"}}); };
    EXPECT_EQ(claim(), "TEN-404");
    EXPECT_EQ(Get<std::string>(mail(ann), "id"), "welcome") << "the mail's date is still in the future";
    Pass(std::chrono::hours(2));
    EXPECT_EQ(Get<int64_t>(mail(ann), "releaseEpoch"), came + 3600);
    EXPECT_EQ(Get<std::string>(mail(ann), "createdAt"), "2026-12-22T13:00:00Z");
    EXPECT_EQ(mail(ann).at("resources"), boost::json::value(object{{"items", object{{"string-spring", 5}}}}));
    EXPECT_EQ(claim(), "TEN-200");
    Client ben(backend->ConnectorPort());
    ben.Create();
    EXPECT_EQ(Get<int64_t>(mail(ben), "releaseEpoch"), came + 7200) << "Ben's account is newer than the mail";
}

}  // namespace
}  // namespace Backend
