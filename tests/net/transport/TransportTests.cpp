#include <gmock/gmock.h>

#include "core/logging/EngineConsole.h"
#include "net/messages/SessionMessages.h"
#include "net/messages/StateMessages.h"
#include "tests/core/NameServer.h"
#include "tests/core/PassUntil.h"
#include "tests/core/logging/LogListener.h"
#include "tests/net/TransportFixture.h"

using namespace Net;
using Server::GameplayErrorMessage;
using Server::HealthCheckMessage;
using Server::JoinSpectatorMessage;
using Server::StateChangeBallMessage;
using testing::AllOf, testing::ElementsAre, testing::HasSubstr, testing::Not;

namespace {

class TransportTest : public TransportFixture {
protected:
    TransportTest() {
        const auto note = [this](const char* what) {
            return [this, what](int32_t id, auto...) { log.push_back(what + std::to_string(id)); };
        };
        following.push_back(server.onConnected.Add(note("connected ")));
        following.push_back(server.onDisconnected.Add(note("disconnected ")));
    }

    // Logs the client's connection events.
    void Follow(NetworkClient& client) {
        following.push_back(client.onConnected.Add([this] { log.push_back("connected"); }));
        following.push_back(client.onDisconnected.Add([this] { log.push_back("disconnected"); }));
        following.push_back(client.onError.Add([this](TransportError error, const std::string&) {
            log.push_back("error " + std::to_string(static_cast<int>(error)));
        }));
    }
    // Waits for the thread that looks up the server's address. The clock stands still meanwhile.
    void AwaitLookup(const std::function<bool()>& isKnown) {
        const auto frame = [this] {
            Frame(0.0);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        };
        EXPECT_TRUE(PassFramesUntil(frame, isKnown));
    }
    std::vector<std::string> Take() { return std::exchange(log, {}); }

    std::vector<std::string> log;
    std::vector<Platform::Subscription> following;
};

TEST_F(TransportTest, CarriesMessagesBothWays) {
    server.Listen(2);
    server.handlers.Set<JoinSpectatorMessage>([&](int32_t sender, const JoinSpectatorMessage& message) {
        log.push_back(message.MatchId);
        server.Send(GameplayErrorMessage{404, "Match not found."}, std::vector{sender, 77});
    });
    NetworkClient client(engine);
    Follow(client);
    client.handlers.Set<GameplayErrorMessage>(
        [&](const GameplayErrorMessage& message) { log.push_back(message.Message); });

    client.Send(JoinSpectatorMessage{"lost"});  // dropped, because the client isn't connected yet
    ASSERT_TRUE(Connect(client));
    client.Send(HealthCheckMessage());  // ignored, because the server has no handler for it
    client.Send(JoinSpectatorMessage{"m1"});
    Pass(0.1);
    EXPECT_THAT(Take(), ElementsAre("connected 1", "connected", "m1", "Match not found."));
    EXPECT_LT(client.RoundTrip(), 0.1f);

    client.Disconnect();
    EXPECT_THAT(Take(), ElementsAre("disconnected"));
    Frame();
    EXPECT_THAT(Take(), ElementsAre("disconnected 1"));
    EXPECT_EQ(client.RoundTrip(), std::numeric_limits<float>::infinity());
}

// Messages must arrive complete, once and in order, even if the network loses, repeats and reorders datagrams.
TEST_F(TransportTest, StaysReliableOnABadNetwork) {
    server.Listen(1);
    Settings().conditions = {
        .delay = 0.03, .jitter = 0.05, .loss = 0.1, .duplication = 0.1, .reordering = 0.1, .seed = 7};
    NetworkClient client(engine);
    size_t received = 0;
    client.handlers.Set<StateChangeBallMessage>([&](const StateChangeBallMessage& message) {
        ASSERT_GE(message.Data.size(), sizeof received);
        size_t number;
        std::memcpy(&number, message.Data.data(), sizeof number);
        ASSERT_EQ(number, received++);
        for (size_t i = sizeof number; i < message.Data.size(); ++i) {
            ASSERT_EQ(message.Data[i], static_cast<uint8_t>(i * 31 + number));
        }
    });
    ASSERT_TRUE(Connect(client));

    constexpr size_t Messages = 10001;
    size_t sent = 0;
    const auto send = [&](size_t size) {
        StateChangeBallMessage message;
        message.Data.resize(size);
        for (size_t i = 0; i < size; ++i) message.Data[i] = static_cast<uint8_t>(i * 31 + sent);
        std::memcpy(message.Data.data(), &sent, sizeof sent);
        server.Send(message, std::vector{1});
        ++sent;
    };
    while (sent < 5000) send(8 + sent % 60);
    send(100000);
    while (sent < Messages) send(8 + sent % 60);
    EXPECT_TRUE(PassUntil([&] { return received == Messages; }, 60.0)) << received << " messages arrived";
    Pass(1.0);
    EXPECT_EQ(received, Messages);
    EXPECT_EQ(server.ConnectionsCount(), 1u);
}

TEST_F(TransportTest, ReportsWhyConnectingFails) {
    NetworkClient client(engine);
    Follow(client);
    server.Listen(1);
    const uint16_t port = server.Port();
    server.Stop();
    client.Connect("127.0.0.1", port);
    Pass(0.2);
    EXPECT_THAT(Take(), ElementsAre("error 1", "disconnected"));  // connection refused

    server.Listen(1);
    Settings().conditions.loss = 1.0;
    client.Connect("127.0.0.1", server.Port());
    Pass(4.9);
    EXPECT_THAT(Take(), ElementsAre());
    Pass(0.3);
    EXPECT_THAT(Take(), ElementsAre("error 2", "disconnected"));  // timeout

    const auto failToConnect = [&](const char* host) {
        client.Connect(host, 1);
        AwaitLookup([&] { return log.size() >= 2; });
    };
    failToConnect("host.invalid");
    EXPECT_THAT(Take(), ElementsAre("error 0", "disconnected"));
    failToConnect("255.255.255.255");  // sending fails, as on a device without a network
    EXPECT_THAT(Take(), ElementsAre("error 7", "disconnected"));
}

TEST_F(TransportTest, ConnectsToTheAddressThatResponds) {
    server.Listen(1);
    DatagramSocket silent = DatagramSocket::Listening("127.0.0.2", server.Port(), {});
    NameServer::hosts["two.test"] = {"127.0.0.2", "127.0.0.1"};
    NetworkClient client(engine);
    Follow(client);
    client.Connect("two.test", server.Port());
    AwaitLookup([&] { return silent.Receive(0.0).has_value(); });
    EXPECT_TRUE(PassUntil([&] { return client.IsConnected(); }, 4.9));
}

// A machine can have several addresses. Clients drop replies that don't come from the one they have asked.
TEST_F(TransportTest, ServerRepliesFromTheAddressThatWasAsked) {
    // If IPv6 is turned off in the kernel, servers listen at "0.0.0.0".
    for (const std::string& address : {TransportSettings().address, std::string("0.0.0.0")}) {
        Settings().address = address;
        server.Listen(1);
        NetworkClient client(engine);
        client.Connect("127.0.0.2", server.Port());
        EXPECT_TRUE(PassUntil([&] { return client.IsConnected(); })) << address;
    }
}

TEST_F(TransportTest, NoticesWhenTheServerStops) {
    NetworkClient client(engine);
    Follow(client);
    server.Listen(1);
    ASSERT_TRUE(Connect(client));
    server.Stop();
    EXPECT_EQ(Take().back(), "disconnected 1");
    Pass(0.1);
    EXPECT_THAT(Take(), ElementsAre("disconnected"));

    // An idle connection must stay open.
    server.Listen(1);
    Settings().conditions.loss = 1e-9;
    ASSERT_TRUE(Connect(client));
    Pass(60.0);
    EXPECT_THAT(Take(), ElementsAre("connected 2", "connected"));
}

// When the server is full, spectators and clients that haven't joined a match must not keep players from connecting.
TEST_F(TransportTest, SpectatorsAndIdleClientsCannotKeepPlayersOut) {
    Settings().joinTimeout = 5.0;
    Settings().visitorsOfAnAddress = 2;
    server.Listen(3);
    const auto become = [&](Standing standing) { return server.SetStanding(server.Connections().back(), standing); };
    NetworkClient visitors[3]{NetworkClient(engine), NetworkClient(engine), NetworkClient(engine)};
    for (NetworkClient& visitor : visitors) {
        ASSERT_TRUE(Connect(visitor));
        EXPECT_EQ(become(Standing::Visitor), &visitor != &visitors[2]) << "two spectators per address are allowed";
    }
    NetworkClient idle(engine), player(engine);
    ASSERT_TRUE(Connect(idle));
    ASSERT_TRUE(Connect(player));
    EXPECT_TRUE(become(Standing::Player));
    Pass(0.1);
    EXPECT_FALSE(visitors[2].IsConnected()) << "the oldest idle connection is closed first";
    EXPECT_TRUE(idle.IsConnected());
    Pass(6.0);
    EXPECT_FALSE(idle.IsConnected()) << "this client hasn't joined anything";
    for (NetworkClient* client : {&player, &visitors[0], &visitors[1]}) EXPECT_TRUE(client->IsConnected());
}

TEST_F(TransportTest, DisconnectsASilentPeer) {
    std::string lines;
    const LogListener listener(LogLevel::Verbose,
                               [&](const LogEvent& event) { lines += Marrowvale::RenderMessage(event); });
    server.Listen(1);
    Platform::ManualClock* otherClock = new Platform::ManualClock;
    Platform::Engine otherEngine{std::unique_ptr<Platform::Clock>(otherClock)};
    NetworkClient client(otherEngine);
    client.Connect("127.0.0.1", server.Port());
    const auto runBoth = [&] {
        otherClock->Advance(0.02);
        otherEngine.RunFrame();
        Frame();
    };
    while (!client.IsConnected()) runBoth();
    Take();
    Pass(9.0);  // the client runs no frames, as if it had frozen
    EXPECT_THAT(Take(), ElementsAre());
    runBoth();
    Pass(9.0);
    EXPECT_THAT(Take(), ElementsAre());
    Pass(2.0);
    EXPECT_THAT(Take(), ElementsAre("disconnected 1"));
    EXPECT_THAT(lines, AllOf(HasSubstr("Closing connection"), Not(HasSubstr("127.0.0.1"))))
        << "players are told that the server doesn't store their address";
    runBoth();
    runBoth();
    EXPECT_FALSE(client.IsConnected());
}

// After a device changes its network, its old socket receives nothing, although a new socket could reach the server.
// The client must notice this and disconnect.
TEST_F(TransportTest, NoticesThatTheDeviceHasLeftItsNetwork) {
    server.Listen(2);
    for (const bool comesBack : {true, false}) {
        SCOPED_TRACE(comesBack);
        Settings().conditions = {.outageBegin = engine.time.unscaledTime + 1.0, .outageSeconds = comesBack ? 6.0 : 1e9};
        NetworkClient client(engine);
        ASSERT_TRUE(Connect(client));
        if (!comesBack) Settings().conditions = {};
        Pass(3.0);
        EXPECT_TRUE(client.IsConnected());
        Pass(6.0);
        EXPECT_EQ(client.IsConnected(), comesBack) << "a connection survives a short outage only";
    }
}

TEST_F(TransportTest, NewConnectionReplacesThePreviousAttempt) {
    server.Listen(2);
    NetworkClient client(engine);
    Follow(client);
    client.Connect("127.0.0.1", 1);
    ASSERT_TRUE(Connect(client));
    EXPECT_THAT(Take(), ElementsAre("connected 1", "connected"));
    // The onDisconnected callback may reconnect immediately.
    const auto again = client.onDisconnected.Add([&] { client.Connect("127.0.0.1", server.Port()); });
    server.Disconnect(1);
    Pass(0.2);
    EXPECT_THAT(Take(), ElementsAre("disconnected 1", "disconnected", "connected 2", "connected"));
}

TEST_F(TransportTest, HandlerMayDestroyItsClient) {
    server.Listen(2);
    auto client = std::make_unique<NetworkClient>(engine);
    client->handlers.Set<HealthCheckMessage>([&](const HealthCheckMessage&) { client = nullptr; });
    ASSERT_TRUE(Connect(*client));
    server.Send(HealthCheckMessage(), std::vector{1});
    server.Send(HealthCheckMessage(), std::vector{1});
    Pass(0.1);
    EXPECT_EQ(client, nullptr);
    EXPECT_EQ(server.ConnectionsCount(), 0u);
}

}  // namespace
