#include "backend/social/SocialRecords.h"
#include "tests/backend/SocialFixture.h"

namespace Backend {
namespace {

using boost::json::array;

TEST_F(SocialTest, WorksWithAThirdPartyClient) {
    // Set the back-end's clock to the real time, because the third-party client checks in real time whether its tokens
    // have expired.
    milliseconds = Marrowvale::ToMillis(Marrowvale::DeviceUtcNow());
    const auto ann = Enter(), bob = Enter();
    const std::string guildId = Found(*ann, true);
    Call(*bob, "joinGuild", {{"guild_id", guildId}});
    const std::string command = "node tests/backend/NakamaClient.js " + std::to_string(backend->SocialPort()) +
                                " 'social key' " + guildId + " '" + CustomIdOf(*ann) + "' '" + CustomIdOf(*bob) +
                                "' 2>&1";
    FILE* script = popen(command.c_str(), "r");
    std::string output;
    for (int c = fgetc(script); c != EOF; c = fgetc(script)) output += static_cast<char>(c);
    EXPECT_EQ(pclose(script), 0) << output;
}

TEST_F(SocialTest, RequiresValidCredentials) {
    const auto ann = Enter(), bob = Enter();
    const std::string key = "Basic " + Marrowvale::EncodeBase64("social key:");
    const std::string token = "Bearer " + ann->token;
    const std::string refreshing = Get<std::string>(LogIn(CustomIdOf(*ann)).body, "refresh_token");
    const std::string custom = "/v2/account/authenticate/custom";
    const size_t middle = ann->token.find('.') + 1;
    const std::string forged = ann->token.substr(0, middle) +
                               bob->token.substr(middle, bob->token.rfind('.') - middle) +
                               ann->token.substr(ann->token.rfind('.'));
    struct Case {
        std::string method, target, authorization, body;
        unsigned status;
        int32_t code;  // error code in the response's body, or 0
    };
    const Case cases[] = {
        {"POST", custom, "Basic " + Marrowvale::EncodeBase64("another:"), R"({"id": "x"})", 401, 16},
        {"POST", custom, "", R"({"id": "x"})", 401, 16},
        {"POST", custom, key, R"({"id": "nobody-has-it"})", 404, 5},
        {"POST", custom, key, R"({"id": [1]})", 400, 3},
        {"POST", custom, key, R"({"id)", 400, 3},
        {"POST", "/v2/account/session/refresh", key, R"({"token": ")" + refreshing + "\"}", 200, 0},
        {"POST", "/v2/account/session/refresh", key, R"({"token": ")" + ann->token + "\"}", 401, 16},
        {"GET", "/v2/account", token, "", 200, 0},
        {"GET", "/v2/account", "Bearer " + refreshing, "", 401, 16},
        {"GET", "/v2/account", "Bearer " + forged, "", 401, 16},
        {"GET", "/v2/account", "Bearer a.b.c", "", 401, 16},
        {"GET", "/v2/account", key, "", 401, 16},
        {"GET", "/v2/anything", token, "", 404, 5},
        {"POST", "/v2/rpc/anything", token, "\"{}\"", 404, 5},
        {"GET", "/v2/channel/3.%27%20OR%201%3D1..?limit=-5&cursor=x", token, "", 400, 3},
        {"GET", "/v2/notification?limit=many&cacheable_cursor=x", token, "", 400, 3},
        {"GET", "/ws?token=" + ann->token, "", "", 400, 3},
    };
    for (const Case& one : cases) {
        const Answer answer = Ask(one.method, one.target, one.authorization, one.body);
        EXPECT_EQ(answer.status, one.status) << one.method << " " << one.target << " " << one.body;
        EXPECT_EQ(Utils::GetWithDefault(answer.body, "code", 0), one.code) << one.target << " " << one.body;
    }
    const object users = Ask("GET", "/v2/user?ids=" + UserOf(bob->publicId) + "&ids=" + bob->publicId, token).body;
    ASSERT_EQ(Get<array>(users, "users").size(), 1u);
    EXPECT_EQ(Get<std::string>(Get<array>(users, "users").at(0).as_object(), "username"), bob->publicId);
    Pass(std::chrono::hours(3));
    EXPECT_EQ(Ask("GET", "/v2/account", token).status, 401u);

    Platform::WriteFile(folder / "operation.json",
                        R"({"foulWords": ["bother"], "banned": {")" + bob->publicId + R"(": "2100-01-01T00:00:00Z"}})");
    EXPECT_EQ(Get<int32_t>(LogIn(CustomIdOf(*bob)).body, "code"), 7);
    const std::string fresh = "Bearer " + Get<std::string>(LogIn(CustomIdOf(*ann)).body, "token");
    EXPECT_EQ(Get<std::string>(Ask("POST", "/v2/rpc/get_words_black_list", fresh, "\"{}\"").body, "payload"),
              R"({"status_code":1,"payload":{"Include":["BOTHER","Bother","bother"],"Exclude":[]}})");
}

TEST_F(SocialTest, GuildChatReportsMembershipChanges) {
    const auto ann = Enter(), bob = Enter();
    const std::string guildId = Found(*ann, false);
    const object aboutBob = {{"guild_id", guildId}, {"target_uid", bob->publicId}};
    ChatLine anns(backend->SocialPort(), ann->token), bobs(backend->SocialPort(), bob->token);
    const std::string channel = anns.Join(guildId);
    const auto expect = [&](ChatLine& line, int32_t code, const char* what) {
        const object message = line.Hear("channel_message");
        EXPECT_EQ(Get<int32_t>(message, "code"), code) << what;
        EXPECT_EQ(Get<std::string>(message, "username"), bob->publicId) << what;
        EXPECT_EQ(Get<std::string>(message, "sender_id"), UserOf(bob->publicId)) << what;
    };

    EXPECT_TRUE(bobs.Ask("channel_join", {{"target", guildId}, {"type", 3}}).contains("error"))
        << "Bob isn't a member yet";
    EXPECT_FALSE(Call(*bob, "joinGuild", {{"guild_id", guildId}}).contains("data")) << "Bob has only asked to join";
    Call(*bob, "joinGuild", {{"guild_id", guildId}});
    const object notified = anns.Hear("notifications").at("notifications").as_array().at(0).as_object();
    EXPECT_EQ(Get<int32_t>(notified, "code"), -5);
    EXPECT_EQ(Get<std::string>(notified, "sender_id"), UserOf(bob->publicId));
    const auto notifications = [&](const std::string& cursor = "") {
        return Ask("GET", "/v2/notification?limit=10&cacheable_cursor=" + cursor, "Bearer " + ann->token).body;
    };
    EXPECT_EQ(Get<array>(notifications(), "notifications").size(), 1u) << "one notification, although Bob asked twice";
    const std::string cursor = Get<std::string>(notifications(), "cacheable_cursor");
    EXPECT_EQ(Get<array>(notifications(cursor), "notifications").size(), 0u);

    Call(*ann, "rejectJoinGuild", aboutBob);
    expect(anns, 55, "rejected");
    EXPECT_EQ(Get<array>(notifications(), "notifications").size(), 0u) << "the request was answered";
    Call(*bob, "joinGuild", {{"guild_id", guildId}});
    Call(*bob, "leaveGuild", {{"guild_id", guildId}});
    expect(anns, 50, "has withdrawn the request");
    Call(*bob, "joinGuild", {{"guild_id", guildId}});
    Call(*ann, "acceptJoinGuild", aboutBob);
    expect(anns, 4, "accepted");
    EXPECT_EQ(Get<int32_t>(bobs.Hear("notifications").at("notifications").as_array().at(0).as_object(), "code"), -4);

    bobs.Say({{"cid", "8"}, {"channel_join", object{{"target", guildId}, {"type", 3}}}});
    for (ChatLine* line : {&anns, &bobs}) {
        const object joined = line->Hear("channel_presence_event");
        EXPECT_EQ(Get<std::string>(Get<array>(joined, "joins").at(0).as_object(), "username"), bob->publicId);
    }
    Call(*ann, "promoteMemeber", aboutBob);
    expect(bobs, 7, "promoted");
    Call(*ann, "demoteMemeber", aboutBob);
    expect(bobs, 9, "demoted");
    Call(*bob, "reqGuildHelp", {});
    expect(bobs, 50, "asks for help");
    bob->Ask("metagame.playerHandler.changeName", {{"name", "Bobby"}});
    expect(bobs, 50, "has another name");
    bob->Ask("metagame.playerHandler.changeInitialCharacter", {{"characterId", "character-bruno"}});
    expect(bobs, 50, "has another picture");
    Call(*ann, "rejectJoinGuild", aboutBob);
    expect(bobs, 6, "kicked");
    const object line = {{"channel_id", channel}, {"content", "{}"}};
    EXPECT_TRUE(bobs.Ask("channel_message_send", line).contains("error")) << "Bob was kicked";
    EXPECT_TRUE(anns.Ask("channel_message_send", line).contains("channel_message_ack"));
    EXPECT_EQ(Ask("GET", "/v2/channel/" + channel, "Bearer " + bob->token).status, 400u);

    const std::string history = "/v2/channel/" + channel + "?limit=5";
    const object newest = Ask("GET", history, "Bearer " + ann->token).body;
    const object rest =
        Ask("GET", history + "&cursor=" + Get<std::string>(newest, "next_cursor"), "Bearer " + ann->token).body;
    std::vector<int64_t> codes;
    for (const object* page : {&newest, &rest}) {
        for (const auto& message : Get<array>(*page, "messages")) codes.push_back(message.at("code").as_int64());
    }
    EXPECT_THAT(codes, testing::ElementsAre(0, 6, 50, 50, 50, 9, 7, 4, 50, 55));
}

// A request about a guild can arrive twice: players tap buttons twice, and the game repeats a request if the response
// was lost.
TEST_F(SocialTest, RepeatedGuildRequestsTakeEffectOnce) {
    const auto ann = Enter(), bob = Enter();
    const std::string guildId = Found(*ann, false);
    UpdatePlayers("hardCurrency = 500");
    ChatLine line(backend->SocialPort(), ann->token);
    const std::string channel = line.Join(guildId);
    const auto twice = [](Client& client, const char* method, const object& body) {
        const object first = Call(client, method, body);
        EXPECT_EQ(Call(client, method, body), first) << method;
        return first;
    };
    const auto ranks = [&] {
        const object info = Call(*ann, "guildInfo", {{"guild_id", guildId}});
        std::vector<int64_t> types;
        for (const auto& member : Get<array>(info, "members")) types.push_back(member.at("member_type").as_int64());
        return types;
    };
    const auto gems = [&] {
        return Get<int32_t>(Get<object>(ann->Ask("metagame.playerHandler.getPlayer"), "player"), "hardCurrency");
    };
    const object club = {{"guild_id", guildId}}, aboutBob = {{"guild_id", guildId}, {"target_uid", bob->publicId}};

    twice(*bob, "joinGuild", club);
    twice(*ann, "acceptJoinGuild", aboutBob);
    EXPECT_EQ(Get<std::string>(Get<object>(twice(*bob, "joinGuild", club), "data"), "guild_id"), guildId);
    twice(*ann, "promoteMemeber", aboutBob);
    EXPECT_THAT(ranks(), testing::ElementsAre(0, 1)) << "Ann is still the leader";
    twice(*ann, "demoteMemeber", aboutBob);
    EXPECT_THAT(ranks(), testing::ElementsAre(0, 2));
    const int32_t before = gems();
    twice(*ann, "updateGuild", {{"guild_id", guildId}, {"name", "Smashers"}});
    EXPECT_EQ(gems(), before - 100);
    twice(*ann, "rejectJoinGuild", aboutBob);
    EXPECT_THAT(ranks(), testing::ElementsAre(0));

    const object history = Ask("GET", "/v2/channel/" + channel + "?limit=20", "Bearer " + ann->token).body;
    std::vector<int64_t> told;
    for (const auto& message : Get<array>(history, "messages")) told.push_back(message.at("code").as_int64());
    EXPECT_THAT(told, testing::ElementsAre(6, 50, 9, 7, 4)) << "one message per event";
}

// However a membership ends, the player gets the racket strings from other members that they haven't claimed yet.
TEST_F(SocialTest, FormerMembersGetTheirUnclaimedStringsOnce) {
    const auto ann = Enter(), eve = Enter();
    const object club = {{"guild_id", Found(*ann, true)}};
    Call(*eve, "joinGuild", club);
    for (const char* ending : {"rejectJoinGuild", "kickUser", "banUser", "leaveGuild"}) {
        const auto bob = Enter();
        const auto stringsOfBob = [&] {
            const object profile = bob->Ask("metagame.playerHandler.getPlayer");
            const auto& items = profile.at("player").at("inventory").at("items").as_object();
            return items.at(Metagame::ItemConfigCollection::RookieStringId).at("quantity").as_int64();
        };
        const int64_t before = stringsOfBob();
        Pass(std::chrono::minutes(1));  // so that Bob is the last in the list of members
        Call(*bob, "joinGuild", club);
        Call(*bob, "reqGuildHelp", {});
        const object info = Call(*ann, "guildInfo", club);
        const object request = {{"req_key", info.at("members").as_array().back().at("request_message_key")}};
        Call(*ann, "sendGuildHelp", request);
        object body = club;
        body["target_uid"] = bob->publicId;
        for (int i = 0; i < 2; ++i) {
            Call(ending == std::string_view("leaveGuild") ? *bob : *ann, ending, body);
            EXPECT_EQ(stringsOfBob(), before + 2) << ending;
        }
        EXPECT_EQ(eve->CodeOf("metagame.guildHandler.sendGuildHelp", request), "TEN-404")
            << ending << ": Eve would help for nothing";
    }
}

// Otherwise, nobody could accept or remove players any more.
TEST_F(SocialTest, MemberBecomesDeputyIfTheLeaderStopsPlaying) {
    const auto ann = Enter(), bob = Enter(), eve = Enter(), dan = Enter();
    const object guild = {{"guild_id", Found(*ann, true)}};
    for (const auto& member : {&bob, &eve}) Call(**member, "joinGuild", guild);
    Call(*ann, "updateGuild", {{"guild_id", guild.at("guild_id")}, {"open", false}});
    Call(*dan, "joinGuild", guild);
    const auto rankOf = [&](const Client& player) {
        const object info = Call(*eve, "guildInfo", guild);
        const array members = Get<array>(info, "members");
        const auto isPlayer = [&](const auto& member) { return member.at("uid").as_string() == player.publicId; };
        return std::ranges::find_if(members, isPlayer)->at("member_type").as_int64();
    };
    Pass(std::chrono::days(13));
    eve->ComeBack();
    EXPECT_EQ(rankOf(*eve), 2) << "Ann was there less than two weeks ago";
    Pass(std::chrono::days(2));
    EXPECT_EQ(rankOf(*eve), 1) << "Bob has been a member for longer, but he has stopped playing, too";
    EXPECT_EQ(rankOf(*ann), 0);
    EXPECT_EQ(eve->CodeOf("metagame.guildHandler.acceptJoinGuild",
                          {{"guild_id", guild.at("guild_id")}, {"target_uid", dan->publicId}}),
              "TEN-200");
}

TEST_F(SocialTest, DisconnectsClientsThatMisbehave) {
    const auto ann = Enter(), eve = Enter();
    const std::string guildId = Found(*ann, true);
    ChatLine anns(backend->SocialPort(), ann->token);
    anns.Join(guildId);
    EXPECT_THROW(ChatLine(backend->SocialPort(), "a.b.c"), boost::system::system_error);

    const std::string deep = std::string(5000, '[') + std::string(5000, ']');
    for (const std::string& text : {std::string("{"), std::string("[]"), std::string("7"), std::string(), deep,
                                    std::string(20000, ' '), std::string(R"({"cid": {}})")}) {
        ChatLine line(backend->SocialPort(), eve->token);
        line.Say(text);
        EXPECT_TRUE(line.HasEnded()) << text.substr(0, 20);
    }
    {
        ChatLine line(backend->SocialPort(), eve->token);
        line.socket.binary(true);
        line.Say("{}");
        EXPECT_TRUE(line.HasEnded());
    }
    // Well-formed messages with invalid contents get an error response, but don't end the connection.
    ChatLine line(backend->SocialPort(), eve->token);
    const std::pair<const char*, object> refused[] = {
        {"anything", {}},
        {"channel_join", {}},
        {"channel_join", {{"target", 1}, {"type", "x"}}},
        {"channel_join", {{"target", guildId}, {"type", 3}}},
        {"channel_message_send", {{"channel_id", "3." + guildId + ".."}, {"content", "{}"}}},
        {"channel_message_send", {{"channel_id", "3."}, {"content", "{}"}}},
    };
    for (const auto& [kind, request] : refused) EXPECT_TRUE(line.Ask(kind, request).contains("error")) << kind;
    EXPECT_TRUE(line.Ask("ping", {}).contains("pong"));

    const std::string channel = "3." + guildId + "..";
    for (const char* content : {"hello", "[1]", "", "{"}) {
        EXPECT_TRUE(
            anns.Ask("channel_message_send", {{"channel_id", channel}, {"content", content}}).contains("error"));
    }
    const object good = {{"channel_id", channel}, {"content", "{}"}};
    int32_t written = 0;
    while (written < 100 && anns.Ask("channel_message_send", good).contains("channel_message_ack")) ++written;
    EXPECT_EQ(written, 30) << "the number of messages is limited";
    ChatLine anothers(backend->SocialPort(), ann->token);
    anothers.Join(guildId);
    EXPECT_TRUE(anothers.Ask("channel_message_send", good).contains("error"))
        << "the limit includes the player's other connections";
    Pass(std::chrono::seconds(10));
    EXPECT_TRUE(anothers.Ask("channel_message_send", good).contains("channel_message_ack"));

    std::vector<std::unique_ptr<ChatLine>> lines;
    for (int i = 0; i < 5; ++i) lines.push_back(std::make_unique<ChatLine>(backend->SocialPort(), eve->token));
    EXPECT_TRUE(lines[0]->HasEnded()) << "the oldest of too many connections is closed";
    EXPECT_TRUE(lines[1]->Ask("ping", {}).contains("pong"));

    Platform::WriteFile(folder / "operation.json",
                        R"({"banned": {")" + eve->publicId + R"(": "2100-01-01T00:00:00Z"}})");
    EXPECT_TRUE(lines[1]->HasEnded()) << "banned players are disconnected";
    EXPECT_THROW(ChatLine(backend->SocialPort(), eve->token), boost::system::system_error);
    EXPECT_EQ(Ask("GET", "/v2/account", "Bearer " + eve->token).status, 401u);
    EXPECT_EQ(Ask("GET", "/v2/account", "Bearer " + ann->token).status, 200u);
}

TEST_F(SocialTest, JoiningAndLeavingAGuildKeepsOldChatMessages) {
    const auto ann = Enter(), eve = Enter();
    const std::string guildId = Found(*ann, true);
    ChatLine anns(backend->SocialPort(), ann->token);
    const std::string channel = anns.Join(guildId);
    const auto say = [&](const std::string& text) {
        return anns.Ask("channel_message_send", {{"channel_id", channel}, {"content", R"({"text":")" + text + "\"}"}});
    };
    for (const char* text : {"one", "two", "three"}) EXPECT_TRUE(say(text).contains("channel_message_ack"));
    // Eve joins and leaves the guild as often as she can. Each time, the chat gets a message about it, but these
    // messages must not push older ones out of the history.
    for (int period = 0; period < 3; ++period) {
        int32_t moves = 0;
        while (moves < 100 &&
               eve->CodeOf(std::string("metagame.guildHandler.") + (moves % 2 ? "leaveGuild" : "joinGuild"),
                           {{"guild_id", guildId}}) == "TEN-200")
            ++moves;
        EXPECT_EQ(moves, 30);
        Pass(std::chrono::minutes(10));
    }
    const object history = Ask("GET", "/v2/channel/" + channel + "?limit=60", "Bearer " + ann->token).body;
    std::vector<std::string> lines;
    std::set<std::string> times;
    for (const auto& message : Get<array>(history, "messages")) {
        if (message.at("code").as_int64() != 0) continue;
        lines.push_back(std::string(message.at("content").as_string()));
        times.insert(std::string(message.at("create_time").as_string()));
    }
    EXPECT_THAT(lines, testing::ElementsAre(R"({"text":"three"})", R"({"text":"two"})", R"({"text":"one"})"));
    EXPECT_EQ(times.size(), 1u) << "times are whole seconds";
}

TEST_F(SocialTest, LineBreaksInMessagesBecomeSpaces) {
    const auto ann = Enter();
    const std::string guildId = Found(*ann, true);
    ChatLine line(backend->SocialPort(), ann->token);
    const std::string channel = line.Join(guildId);
    line.Say({{"channel_message_send",
               object{{"channel_id", channel}, {"content", R"({"MessageType":0,"MessageContent":"a\n\u000ab"})"}}}});
    EXPECT_EQ(Get<std::string>(line.Hear("channel_message"), "content"),
              R"({"MessageType":0,"MessageContent":"a  b"})");
}

}  // namespace
}  // namespace Backend
