#include "core/security/Base64.h"
#include "platform/data/DataError.h"
#include "platform/loop/Engine.h"
#include "social/nakama/NakamaClient.h"
#include "tests/core/HttpTestServer.h"
#include "tests/core/PassUntil.h"
#include "tests/core/TemporaryFolder.h"

namespace Marrowvale::Nakama {
namespace {

using Platform::Task;

// Returns an access token in the server's format. Its signature is invalid, because clients can't check it anyway.
std::string Token(const std::string& claims) { return "eyJhbGciOiJIUzI1NiJ9." + EncodeBase64Url(claims) + ".x"; }

TEST(NakamaSessionTest, ReadsThePlayerAndExpiryFromTokens) {
    const std::string auth = Token(R"({"tid":"1","uid":"51c8","usn":"DJsTcErufO","exp":1798090799})");
    const std::string refresh = Token(R"({"uid":"51c8","usn":"DJsTcErufO","exp":1798094399})");
    const Session session = Session::Restore(auth, refresh);
    EXPECT_EQ(session.UserId, "51c8");
    EXPECT_EQ(session.Username, "DJsTcErufO");
    EXPECT_FALSE(session.HasExpired(FromEpoch(1798090798)));
    EXPECT_TRUE(session.HasExpired(FromEpoch(1798090799)));
    EXPECT_FALSE(session.HasRefreshExpired(FromEpoch(1798090799)));
    EXPECT_TRUE(session.HasRefreshExpired(FromEpoch(1798094399)));
    for (const std::string& token : {std::string(), std::string("a"), std::string("a.b"), std::string("a.%.c"),
                                     Token("7"), Token("{}"), Token(R"({"uid":"a","exp":[]})")}) {
        EXPECT_THROW(Session::Restore(token, refresh), Platform::DataError) << token;
    }
}

class NakamaClientTest : public testing::Test {
protected:
    // Runs a request and returns its result. If the request fails, returns nothing and stores the error code in `code`.
    template <class T>
    std::optional<T> Wait(Task<T> task) {
        std::optional<T> result;
        bool isDone = false;
        code = 0;
        const auto run = [](Task<T> work, std::optional<T>& target, int32_t& failure, bool& end) -> Task<> {
            try {
                target.emplace(co_await work);
            } catch (const ApiError& error) {
                failure = error.code;
            }
            end = true;
        };
        Platform::Routine routine(run(std::move(task), result, code, isDone));
        routine.Start();
        EXPECT_TRUE(PassUntil(engine, [&] { return isDone; }));
        return result;
    }
    bool Wait(Task<> task) {
        const auto run = [](Task<> work) -> Task<bool> {
            co_await work;
            co_return true;
        };
        return Wait(run(std::move(task))).has_value();
    }

    std::string Answer(const HttpTestServer::Request& request) {
        asked = request.method + " " + request.target + " " + request.body;
        authorization = request.headers.at("authorization");
        return reply;
    }

    TemporaryFolder folder;
    Platform::Engine engine;
    std::string asked, authorization, reply;
    int status = 200;
    int failures = 0;  // how many requests fail before one succeeds
    HttpTestServer server{[this](const auto& request) {
        return HttpTestServer::Response{failures-- > 0 ? 503 : status, Answer(request)};
    }};
    Client client{engine, ServerAddress{false, "127.0.0.1", std::stoi(server.Url("").substr(17)), "key"}};
    Session session = Session::Restore(Token(R"({"uid":"u","exp":9})"), Token(R"({"uid":"u","exp":9})"));
    int32_t code = 0;
};

TEST_F(NakamaClientTest, SendsRequestsInTheServersFormat) {
    struct Case {
        std::function<bool()> ask;
        std::string request, reply;
    };
    const std::vector<std::string> two = {"A", "B c"};
    const Case cases[] = {
        {[&] { return Wait(client.GetAccount(session))->username == "DJsTcErufO"; }, "GET /v2/account ",
         R"({"user":{"id":"51c8","username":"DJsTcErufO","lang_tag":"en","metadata":"{}"},"wallet":"{}"})"},
        {[&] { return Wait(client.Rpc(session, "get_it", "{}")) == R"({"status_code":1})"; },
         R"(POST /v2/rpc/get_it "{}")", R"({"payload":"{\"status_code\":1}"})"},
        {[&] {
             const auto list = Wait(client.ListNotifications(session, 10, "next"));
             return list->notifications.at(0).code == -5 && list->cacheable_cursor == "then";
         },
         "GET /v2/notification?limit=10&cacheable_cursor=next ",
         R"({"notifications":[{"id":"1","subject":"","content":"{}","code":-5,"sender_id":"2","persistent":true}],
             "cacheable_cursor":"then"})"},
        {[&] { return Wait(client.ListNotifications(session, 10, ""))->notifications.empty(); },
         "GET /v2/notification?limit=10 ", R"({"notifications":{}})"},
        {[&] { return Wait(client.DeleteNotifications(session, two)); }, "DELETE /v2/notification?ids=A&ids=B%20c ",
         "{}"},
        {[&] {
             const auto list = Wait(client.ListChannelMessages(session, "3.76f3..", 60, false, ""));
             return list->messages.at(0).message_id == "bcfd" && list->messages.at(0).code == 0;
         },
         "GET /v2/channel/3.76f3..?limit=60&forward=false ",
         R"({"messages":[{"channel_id":"3.76f3..","message_id":"bcfd","content":"{}","group_id":"76f3"}]})"},
        {[&] {
             return Wait(client.ListFriends(session, FriendState::InvitationReceived, 20))->at(0).state ==
                    FriendState::InvitationReceived;
         },
         "GET /v2/friend?limit=20&state=2 ", R"({"friends":[{"user":{"id":"1"},"state":2}],"cursor":"x"})"},
        {[&] { return Wait(client.AddFriends(session, {"A"})); }, "POST /v2/friend?ids=A ", "{}"},
        {[&] { return Wait(client.BlockFriends(session, {"A"}, {"b"})); }, "POST /v2/friend/block?ids=A&usernames=b ",
         "{}"},
        {[&] { return Wait(client.DeleteFriends(session, {}, {"b"})); }, "DELETE /v2/friend?usernames=b ", "{}"},
        {[&] { return Wait(client.GetUsers(session, two))->size() == 1; }, "GET /v2/user?ids=A&ids=B%20c ",
         R"({"users":[{"id":"A"}]})"},
    };
    for (const Case& one : cases) {
        reply = one.reply;
        EXPECT_TRUE(one.ask()) << one.request;
        EXPECT_EQ(asked, one.request);
        EXPECT_EQ(authorization, "Bearer " + session.AuthToken);
    }
    reply =
        R"({"created":true,"token":")" + session.AuthToken + R"(","refresh_token":")" + session.RefreshToken + "\"}";
    EXPECT_EQ(Wait(client.AuthenticateCustom("player-one-1", true))->UserId, "u");
    EXPECT_EQ(asked, R"(POST /v2/account/authenticate/custom?create=true {"id":"player-one-1"})");
    EXPECT_EQ(authorization, "Basic " + EncodeBase64("key:"));
}

TEST_F(NakamaClientTest, RetriesOnlyTemporaryFailures) {
    std::vector<int32_t> retries;
    client.GlobalRetryConfiguration = {1, 3, [&](int32_t retry) { retries.push_back(retry); }};
    reply = "{}";
    failures = 3;
    EXPECT_TRUE(Wait(client.GetAccount(session)).has_value());
    EXPECT_THAT(retries, testing::ElementsAre(1, 2, 3));
    failures = 4;
    EXPECT_FALSE(Wait(client.GetAccount(session)).has_value());

    retries.clear();
    failures = 0;
    struct Refusal {
        int status;
        std::string reply;
        int32_t code;
    };
    for (const Refusal& refusal : {Refusal{401, R"({"code":16,"message":"Auth token invalid"})", 16},
                                   {404, R"({"code":5,"message":"not found"})", 5},
                                   {401, "<html>", 16},
                                   {403, "", ApiError::Unknown}}) {
        status = refusal.status;
        reply = refusal.reply;
        EXPECT_FALSE(Wait(client.GetAccount(session)).has_value());
        EXPECT_EQ(code, refusal.code) << refusal.reply;
    }
    EXPECT_TRUE(retries.empty());
    Client nowhere(engine, {false, "127.0.0.1", 1, ""});
    EXPECT_FALSE(Wait(nowhere.GetAccount(session)).has_value());
    EXPECT_EQ(code, ApiError::Unavailable);
}

}  // namespace
}  // namespace Marrowvale::Nakama
