#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <nats/nats.h>

#include <condition_variable>
#include <future>
#include <set>

#include "cluster/InProcessCluster.h"
#include "cluster/NetworkCluster.h"
#include "cluster/etcd/EtcdClient.h"
#include "cluster/protocol/pitaya.pb.h"
#include "core/util/SimpleJson.h"
#include "platform/data/JsonText.h"
#include "tests/cluster/ClusterServers.h"
#include "tests/cluster/CrashingLine.h"
#include "tests/core/HttpTestServer.h"
#include "tests/core/PassUntil.h"

using namespace Cluster;
using testing::HasSubstr;
using testing::Throws;

namespace {

ClusterServers& Servers() {
    static ClusterServers servers;
    return servers;
}

// Records when members join and leave the cluster, as "+id" and "-id".
class Witness {
public:
    MemberListener For(const std::string& type) {
        return {type, [this](const Member& member) { Note("+" + member.id); },
                [this](const Member& member) { Note("-" + member.id); }};
    }
    // Waits until these changes have happened, in this order. More may have followed by then.
    bool WaitFor(const std::vector<std::string>& expected) {
        std::unique_lock lock(mutex);
        return changed.wait_for(lock, std::chrono::minutes(1), [&] {
            return notes.size() >= expected.size() && std::equal(expected.begin(), expected.end(), notes.begin());
        });
    }

private:
    void Note(std::string note) {
        const std::lock_guard lock(mutex);
        notes.push_back(std::move(note));
        changed.notify_all();
    }

    std::mutex mutex;
    std::condition_variable changed;
    std::vector<std::string> notes;
};

// Returns a message with this text. In these tests, all arguments and replies are such messages.
protos::Msg Text(const std::string& text) {
    protos::Msg message;
    message.set_route(text);
    return message;
}

// Joins a cluster with short time limits. If a busy machine is too slow for them, tries again.
std::unique_ptr<ICluster> JoinPatiently(const DiscoverySettings& discovery, const NatsSettings& nats,
                                        const Member& self, const MemberListener& listener) {
    std::unique_ptr<ICluster> joined;
    const auto join = [&] {
        try {
            joined = JoinOverNats(discovery, nats, {self, Remotes::Create(), listener}, LogLevel::Fatal);
            return true;
        } catch (const ClusterError&) {
            return false;
        }
    };
    EXPECT_TRUE(PassFramesUntil([] {}, join));
    return joined;
}

enum class Form { InProcess, Nats, Grpc };

class ClusterTest : public testing::TestWithParam<Form> {
protected:
    std::unique_ptr<ICluster> Join(const std::string& id, const std::string& type, MemberListener listener,
                                   std::shared_ptr<Remotes> remotes = Remotes::Create()) {
        Newcomer newcomer{{.id = id, .type = type}, std::move(remotes), std::move(listener)};
        DiscoverySettings discovery;
        if (GetParam() != Form::InProcess) discovery = Servers().Discovery();
        discovery.prefix = prefix;
        if (GetParam() == Form::Nats) {
            NatsSettings nats = Servers().Nats();
            nats.requestTimeout = patience;
            return JoinOverNats(discovery, nats, std::move(newcomer), LogLevel::Error);
        }
        if (GetParam() == Form::Grpc) {
            GrpcSettings grpc;
            grpc.port = 0;
            grpc.callTimeout = patience;
            return JoinOverGrpc(discovery, grpc, std::move(newcomer), LogLevel::Error);
        }
        if (!inProcess) inProcess = InProcessCluster::Create(patience);
        return InProcessCluster::Join(inProcess, std::move(newcomer));
    }

    std::chrono::seconds patience = std::chrono::minutes(1);  // how long calls wait for a reply
    // The name of the running test, so that each test has its own cluster.
    const std::string prefix = std::string(testing::UnitTest::GetInstance()->current_test_info()->name()) + "/";
    std::shared_ptr<InProcessCluster> inProcess;
};

TEST_P(ClusterTest, MembersFindAndCallEachOther) {
    const auto remotes = Remotes::Create();
    remotes->Add<protos::Msg>("game.echo.say", [](const protos::Msg& call, const Answer& answer) {
        std::thread([call, answer] { answer.Give(Text(call.route() + "!")); }).detach();  // responds on another thread
    });
    remotes->Add<protos::Msg>("game.echo.throw",
                              [](const protos::Msg&, const Answer&) { throw std::runtime_error("too loud"); });
    remotes->Add<protos::Msg>("game.echo.forget", [](const protos::Msg&, const Answer&) {});

    Witness games, backends;
    const auto backend = Join("b", "metagame", games.For("game"));
    auto game = Join("g", "game", backends.For("metagame"), remotes);
    ASSERT_TRUE(games.WaitFor({"+g"}));
    ASSERT_TRUE(backends.WaitFor({"+b"}));

    const auto call = [&](const std::string& route) {
        return backend->Call<protos::Msg>("g", route, Text("hello")).route();
    };
    EXPECT_EQ(call("game.echo.say"), "hello!");
    EXPECT_EQ(call("echo.say"), "hello!") << "the server's type may be omitted";
    const std::pair<const char*, const char*> failures[] = {
        {"game.echo.throw", "too loud"}, {"game.echo.forget", "without an answer"}, {"game.echo.sing", "no route"}};
    for (const auto& [route, reason] : failures) {
        EXPECT_THAT([&] { call(route); }, ThrowsMessage<ClusterError>(HasSubstr(reason))) << route;
    }
    EXPECT_EQ(call("game.echo.say"), "hello!");

    game.reset();
    EXPECT_TRUE(games.WaitFor({"+g", "-g"}));
    EXPECT_THAT([&] { call("game.echo.say"); }, Throws<ClusterError>());

    game = Join("g", "game", backends.For("metagame"), remotes);
    EXPECT_TRUE(games.WaitFor({"+g", "-g", "+g"}));
}

TEST_P(ClusterTest, CallsFailWithoutAReply) {
    patience = std::chrono::seconds(3);
    const auto remotes = Remotes::Create();
    std::vector<Answer> late;
    remotes->Add<protos::Msg>("game.echo.wait",
                              [&](const protos::Msg&, const Answer& answer) { late.push_back(answer); });
    Witness games;
    const auto backend = Join("b", "metagame", games.For("game"));
    auto game = Join("g", "game", MemberListener{"metagame"}, remotes);
    ASSERT_TRUE(games.WaitFor({"+g"}));
    EXPECT_THAT([&] { backend->Call<protos::Msg>("g", "game.echo.wait", Text("")); }, Throws<ClusterError>());
    game.reset();
    late.clear();  // destroying an answer must be safe even after its cluster member is gone
}

TEST_P(ClusterTest, LeavingFailsPendingCalls) {
    const auto remotes = Remotes::Create(1);
    std::promise<Answer> taken;
    remotes->Add<protos::Msg>("game.echo.wait",
                              [&](const protos::Msg&, const Answer& answer) { taken.set_value(answer); });
    Witness games;
    const auto backend = Join("b", "metagame", games.For("game"));
    auto game = Join("g", "game", MemberListener{"metagame"}, remotes);
    ASSERT_TRUE(games.WaitFor({"+g"}));

    const auto call = [&] { backend->Call<protos::Msg>("g", "game.echo.wait", Text("")); };
    std::future<void> waiting = std::async(call);
    const Answer answer = taken.get_future().get();
    EXPECT_THAT(call, ThrowsMessage<ClusterError>(HasSubstr("too many")));
    game.reset();
    EXPECT_THAT([&] { waiting.get(); }, ThrowsMessage<ClusterError>(HasSubstr("shutting down")));
}

std::string NameOf(const testing::TestParamInfo<Form>& info) {
    constexpr const char* Names[] = {"InProcess", "Nats", "Grpc"};
    return Names[static_cast<int>(info.param)];
}
INSTANTIATE_TEST_SUITE_P(, ClusterTest, testing::Values(Form::InProcess, Form::Nats, Form::Grpc), NameOf);

// A killed process can't announce that it leaves the cluster. The other members must forget it as soon as its lease in
// etcd expires.
TEST(EtcdDiscovery, ForgetsMembersWhoseLeaseExpires) {
    DiscoverySettings settings = Servers().Discovery();
    settings.prefix = "silent/";
    EtcdClient etcd(settings, {});
    const auto add = [&](const char* id, const char* record, int64_t lease) {
        etcd.Request("/v3/kv/put", {{"key", EtcdClient::Encode(std::string("silent/servers/game/") + id)},
                                    {"value", EtcdClient::Encode(record)},
                                    {"lease", lease}});
    };
    constexpr const char* Record = "{\"metadata\":{}}";
    constexpr int64_t Endless = 0;
    add("broken", "{", Endless);
    add("a", Record, Endless);
    Witness games;
    const auto backend =
        JoinOverNats(settings, Servers().Nats(),
                     {{.id = "b", .type = "metagame"}, Remotes::Create(), games.For("game")}, LogLevel::Fatal);
    // Wait for a first member. From then on, the back-end is told about every member, even if it's gone at once.
    ASSERT_TRUE(games.WaitFor({"+a"}));
    const auto addSilent = [&] {
        try {
            add("g", Record, EtcdClient::Number(etcd.Request("/v3/lease/grant", {{"TTL", 1}}), "ID"));
            return true;
        } catch (const ClusterError&) {  // on a busy machine, the lease may expire before it's used
            return false;
        }
    };
    ASSERT_TRUE(PassFramesUntil([] {}, addSilent));
    EXPECT_TRUE(games.WaitFor({"+a", "+g", "-g"}));
}

// If etcd fails again in the middle of the new registration, the member must repeat it.
TEST(EtcdDiscovery, RegistersAgainAfterEtcdLostItsLeases) {
    DiscoverySettings settings = Servers().Discovery();
    settings.prefix = "memory/";
    settings.heartbeatTtl = std::chrono::seconds(2);
    Witness games;
    const auto backend = JoinPatiently(settings, Servers().Nats(), {.id = "b", .type = "metagame"}, games.For("game"));

    // The game reaches etcd through this server, which can refuse to store the game's record.
    std::atomic<bool> fails = false;
    HttpTestServer gateway([&](const HttpTestServer::Request& request) -> HttpTestServer::Response {
        const std::string failure = R"({"error": "unavailable"})";
        if (request.target == "/v3/watch" || (request.target == "/v3/kv/put" && fails.exchange(false)))
            return {503, failure};
        try {
            const boost::json::object body = Platform::Json::Parse(request.body).as_object();
            return {200, Platform::Json::Write(EtcdClient(settings, {}).Request(request.target, body))};
        } catch (const ClusterError&) {
            return {503, failure};
        }
    });
    DiscoverySettings unreliable = settings;
    unreliable.endpoints = gateway.Url();
    unreliable.retries = 0;
    const auto game = JoinPatiently(unreliable, Servers().Nats(), {.id = "g", .type = "game"}, {"metagame"});
    ASSERT_TRUE(games.WaitFor({"+g"}));
    fails = true;
    EtcdClient etcd(settings, {});
    const auto answer = etcd.Request("/v3/lease/leases", {});
    for (const auto& lease : Utils::GetWithDefault(answer, "leases", boost::json::array())) {
        try {
            etcd.Request("/v3/lease/revoke", lease.as_object());
        } catch (const ClusterError&) {  // on a busy machine, the lease may have expired, which has the same effect
        }
    }
    EXPECT_TRUE(games.WaitFor({"+g", "-g", "+g"}));
}

// Checks that messages have exactly the bytes that other programs in the cluster send and expect.
TEST(NetworkCluster, ExchangesMessagesWithOtherPrograms) {
    DiscoverySettings settings = Servers().Discovery();
    settings.prefix = "others/";
    const auto remotes = Remotes::Create();
    remotes->Add<protos::Msg>("game.echo.say", [](const protos::Msg& message, const Answer& answer) {
        answer.Give(Text(message.route() + "!"));
    });
    const Member self{.id = "3f2a", .type = "game", .metadata = {{"region", "us"}}, .hostname = "machine"};
    Witness backends;
    const auto game =
        JoinOverNats(settings, Servers().Nats(), {self, remotes, backends.For("metagame")}, LogLevel::Error);

    EtcdClient etcd(settings, {});
    const auto found = etcd.Request("/v3/kv/range", {{"key", EtcdClient::Encode("others/servers/game/3f2a")}});
    EXPECT_EQ(EtcdClient::Decode(found.at("kvs").at(0).as_object(), "value"),
              R"({"id":"3f2a","type":"game","metadata":{"region":"us"},"frontend":false,"hostname":"machine"})");

    natsConnection* connection = nullptr;
    ASSERT_EQ(natsConnection_ConnectTo(&connection, Servers().Nats().endpoint.c_str()), NATS_OK);
    const auto ask = [&](const std::string& request) {
        natsMsg* reply = nullptr;
        EXPECT_EQ(natsConnection_Request(&reply, connection, "pitaya/servers/game/3f2a", request.data(),
                                         static_cast<int>(request.size()), 5000),
                  NATS_OK);
        const std::string answer(natsMsg_GetData(reply), natsMsg_GetDataLength(reply));
        natsMsg_Destroy(reply);
        return answer;
    };
    // Call "echo.say" with the text "hi", first as another member of the cluster and then as a client of the game. The
    // client's call must be refused.
    using namespace std::string_literals;
    const std::string message = "\x1A\x10\x12\x08"s + "echo.say" + "\x1A\x04\x12\x02hi";
    EXPECT_EQ(ask("\x08\x01" + message), "\x0A\x05\x12\x03hi!");
    EXPECT_THAT(ask(message), HasSubstr("\x0A\x07PIT-404\x12"));
    EXPECT_THAT(ask("nonsense"), HasSubstr("PIT-400"));

    // Now call in the other direction: from this member of the cluster to a simulated back-end named "other".
    natsSubscription* subscription = nullptr;
    natsConnection_SubscribeSync(&subscription, connection, "pitaya/servers/metagame/other");
    natsConnection_Flush(connection);
    etcd.Request("/v3/kv/put", {{"key", EtcdClient::Encode("others/servers/metagame/other")},
                                {"value", EtcdClient::Encode(R"({"id":"other","type":"metagame"})")}});
    ASSERT_TRUE(backends.WaitFor({"+other"}));
    std::future<std::string> reply = std::async([&] { return game->CallRaw("other", "metagame.x.y", "argument"); });
    natsMsg* asked = nullptr;
    ASSERT_EQ(natsSubscription_NextMsg(&asked, subscription, 5000), NATS_OK);
    protos::Request request;
    EXPECT_TRUE(request.ParseFromArray(natsMsg_GetData(asked), natsMsg_GetDataLength(asked)));
    EXPECT_EQ(request.type(), protos::User);
    EXPECT_EQ(request.msg().route(), "metagame.x.y");
    EXPECT_EQ(request.msg().data(), "argument");
    EXPECT_EQ(request.metadata(), R"({"peer.id":"3f2a","peer.service":"game","reqTimeout":"5s"})");
    natsConnection_PublishString(connection, natsMsg_GetReply(asked), "\x0A\x03yes");
    EXPECT_EQ(reply.get(), "yes");
    natsMsg_Destroy(asked);
    natsSubscription_Destroy(subscription);
    natsConnection_Destroy(connection);
}

// The NATS server's machine crashes, so nobody closes the connection. When the server is back, calls must work again at
// once. Calls that have failed meanwhile must not arrive late, because their callers no longer expect an effect.
TEST(NatsTransport, ReplacesASilentConnection) {
    DiscoverySettings discovery = Servers().Discovery();
    discovery.prefix = "crash/";
    const auto remotes = Remotes::Create();
    std::set<std::string> heard;
    remotes->Add<protos::Msg>("game.echo.say", [&](const protos::Msg& message, const Answer& answer) {
        heard.insert(message.route());
        answer.Give(message);
    });
    const auto game = JoinOverNats(discovery, Servers().Nats(), {{.id = "g", .type = "game"}, remotes, {"metagame"}},
                                   LogLevel::Fatal);
    CrashingLine line(Servers().Nats().endpoint);
    NatsSettings nats;
    nats.endpoint = line.Url();
    nats.requestTimeout = std::chrono::milliseconds(500);
    nats.pingInterval = std::chrono::milliseconds(50);
    Witness games;
    const auto backend = JoinPatiently(discovery, nats, {.id = "b", .type = "metagame"}, games.For("game"));
    ASSERT_TRUE(games.WaitFor({"+g"}));
    const auto arrives = [&](const char* text) {
        try {
            return backend->Call<protos::Msg>("g", "game.echo.say", Text(text)).route() == text;
        } catch (const ClusterError&) {
            return false;
        }
    };
    const auto arrivesSoon = [&](const char* text) { return PassFramesUntil([] {}, [&] { return arrives(text); }); };
    EXPECT_TRUE(arrivesSoon("before"));
    line.Crash();
    for (int i = 0; i < 3; ++i) EXPECT_FALSE(arrives("meanwhile"));
    line.Recover();
    EXPECT_TRUE(arrivesSoon("after"));
    EXPECT_THAT(heard, testing::ElementsAre("after", "before"));
}

TEST(NetworkCluster, JoiningFailsWithoutEtcdOrNats) {
    const auto join = [](DiscoverySettings discovery, NatsSettings nats, const std::string& id) {
        nats.connectionRetries = discovery.retries = 0;
        nats.requestTimeout = std::chrono::minutes(1);
        JoinOverNats(discovery, nats, {{.id = id, .type = "game"}, Remotes::Create(), {"metagame"}}, LogLevel::Fatal);
    };
    const OwnPort port;
    const std::string nobody = port.Url();
    DiscoverySettings noEtcd;
    noEtcd.endpoints = nobody;
    NatsSettings noNats;
    noNats.endpoint = nobody;
    EXPECT_THAT([&] { join(noEtcd, Servers().Nats(), "g"); }, ThrowsMessage<ClusterError>(HasSubstr("etcd")));
    EXPECT_THAT([&] { join(Servers().Discovery(), noNats, "g"); }, ThrowsMessage<ClusterError>(HasSubstr("NATS")));
    EXPECT_THAT([&] { join(Servers().Discovery(), Servers().Nats(), "a b>"); }, Throws<ClusterError>());
}

}  // namespace
