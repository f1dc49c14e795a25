#include "net/client/GameplayClient.h"

#include <gmock/gmock.h>

#include "net/client/NetworkGameClient.h"
#include "net/messages/StateMessages.h"
#include "tests/core/logging/HeardReports.h"
#include "tests/net/TransportFixture.h"

using namespace Gameplay;
using namespace Server;
using testing::ElementsAre;

namespace {

// Connects match clients to a fake match server whose only match is "m1".
class GameplayClientTest : public Net::TransportFixture {
protected:
    GameplayClientTest() {
        server.Listen(4);
        server.handlers.Set<JoinMatchMessage>([this](int32_t sender, const JoinMatchMessage& message) {
            Note("join " + message.MatchId.value_or("-") + " " + message.AccessToken.value_or("-"));
            player = sender;
            if (message.MatchId == "m1") {
                PrepareMatchMessage prepare;
                prepare.Seed = 10;
                Send(prepare);
            } else {
                Send(GameplayErrorMessage{404, "Match not found."});
            }
        });
        server.handlers.Set<PreparingMatchMessage>(
            [this](int32_t, const PreparingMatchMessage&) { Note("preparing"); });
        left = server.onDisconnected.Add([this](int32_t, bool) { Note("left"); });
    }

    std::unique_ptr<GameplayClient> MakeClient(const std::string& matchId, const std::string& proxy = {}) {
        auto client = std::make_unique<GameplayClient>(engine, matchId, "127.0.0.1", server.Port(),
                                                       CreateConnectionClient(engine, proxy), false);
        follow[0] = client->OnDisconnectedHandler.Add([this] { Note("disconnected"); });
        follow[1] = client->OnReconnectedHandler.Add([this] { Note("reconnected"); });
        follow[2] = client->OnUnableToReconnectHandler.Add([this] { Note("unable to reconnect"); });
        return client;
    }
    void Connect(GameplayClient& client) {
        client.Connect(
            "token", [this] { Note("before join"); },
            [this](const PrepareMatchMessage& message) { Note("seed " + std::to_string(message.Seed)); },
            [this](const GameplayErrorMessage& error) {
                Note("error " + std::to_string(error.Code) + " " + error.Message);
            });
    }
    void ListenForState(GameplayClient& client) {
        client.OnBallStateChange(
            [this](Platform::NetworkReader& reader) { Note("ball " + std::to_string(reader.ReadInt32())); });
        client.OnPlayerStateChange([](Platform::NetworkReader&) {});
    }
    void Send(const Net::AnyMessage& message) { server.Send(message, std::vector{player}); }

    void Note(const std::string& text) { log.push_back(text); }
    std::vector<std::string> Take() { return std::exchange(log, {}); }

    std::vector<std::string> log;
    int32_t player = 0;
    Platform::Subscription left, follow[3];
};

TEST_F(GameplayClientTest, RejoinsHalfASecondAfterALostConnection) {
    const auto client = MakeClient("m1");
    Connect(*client);
    ListenForState(*client);
    Pass(0.2);
    EXPECT_THAT(Take(), ElementsAre("before join", "join m1 token", "seed 10", "preparing"));

    server.Disconnect(player);
    const double lost = engine.time.time;
    ASSERT_TRUE(PassUntil([&] { return log.size() == 5; }));
    EXPECT_THAT(Take(), ElementsAre("left", "disconnected", "join m1 token", "reconnected", "preparing"));
    EXPECT_NEAR(engine.time.time - lost, 0.5, 0.15);
    Send(StateChangeBallMessage{{7, 0, 0, 0}});
    Pass(0.1);
    EXPECT_THAT(Take(), ElementsAre("ball 7"));
}

// The connection fails without an error here, so the client must notice that it no longer receives anything.
TEST_F(GameplayClientTest, RejoinsAfterALongSilence) {
    Settings().silenceTimeout = 1.0;
    Settings().conditions.outageBegin = engine.time.unscaledTime + 0.5;
    Settings().conditions.outageSeconds = 1.5;
    const auto client = MakeClient("m1");
    Connect(*client);
    ListenForState(*client);
    Pass(0.4);
    Take();
    ASSERT_TRUE(PassUntil([&] { return log.size() == 4; }));
    EXPECT_THAT(Take(), ElementsAre("disconnected", "join m1 token", "reconnected", "preparing"));
}

TEST_F(GameplayClientTest, ReportsARefusedJoin) {
    const auto client = MakeClient("m2");
    Connect(*client);
    Pass(1.0);
    EXPECT_THAT(Take(), ElementsAre("before join", "join m2 token", "error 404 Match not found.", "left"));
    EXPECT_EQ(server.ConnectionsCount(), 0u);
}

TEST_F(GameplayClientTest, CountsFailedAttemptsToConnect) {
    const auto client = MakeClient("m1");
    const uint16_t port = server.Port();
    server.Stop();
    for (int i = 1; i <= 3; ++i) {
        Connect(*client);
        Pass(0.1);
        EXPECT_EQ(client->JoinMatchConnectionRetries(), i);
        EXPECT_THAT(Take(), ElementsAre("error 1 Couldn't connect to 127.0.0.1:" + std::to_string(port) +
                                        ", No server is listening there"));
    }
    Settings().port = port;
    server.Listen(1);
    client->ConnectAsSpectator({}, {}, {});
    Pass(0.1);
    EXPECT_EQ(client->JoinMatchConnectionRetries(), 0);
}

// The server closes the connection instead of responding to the join message.
TEST_F(GameplayClientTest, ReportsAJoinWithoutAResponse) {
    const auto client = MakeClient("m1");
    server.handlers.Set<JoinMatchMessage>(
        [this](int32_t sender, const JoinMatchMessage&) { server.Disconnect(sender); });
    Connect(*client);
    Pass(1.0);
    EXPECT_THAT(Take(), ElementsAre("before join", "left", "error 6 The server closed the connection"));
}

TEST_F(GameplayClientTest, ReconnectsAfterAnInvalidState) {
    const Marrowvale::HeardReports reports;
    const auto client = MakeClient("m1");
    Connect(*client);
    ListenForState(*client);
    Pass(0.2);
    Take();
    Send(StateChangeBallMessage{{7}});  // too short for a ball state
    Pass(1.0);
    EXPECT_THAT(reports.texts, ElementsAre("OnBallStateChange"));
    EXPECT_THAT(Take(), ElementsAre("disconnected", "left", "join m1 token", "reconnected", "preparing"));
}

TEST_F(GameplayClientTest, DoesNotRejoinAMatchThatHasEnded) {
    const auto client = MakeClient("m1");
    const auto followErrors = client->OnConnectErrorHandler.Add([this] { Note("connect error"); });
    Connect(*client);
    ListenForState(*client);
    Pass(0.2);
    Take();
    const Marrowvale::HeardReports reports;
    client->ResetStateHandlers();  // as when the match world is destroyed
    client->ForceDisconnect(true);
    Pass(1.0);
    EXPECT_THAT(reports.texts, ElementsAre("[GameplayClient] replace reconnect to restart."));
    EXPECT_THAT(Take(), ElementsAre("disconnected", "left", "connect error"));

    ListenForState(*client);
    server.handlers.Set<JoinMatchMessage>([this](int32_t sender, const JoinMatchMessage&) {
        server.Send(GameplayErrorMessage{403, "no"}, std::vector{sender});
    });
    client->Reconnect();
    Pass(1.0);
    EXPECT_THAT(Take(), ElementsAre("unable to reconnect", "left"));
}

TEST_F(GameplayClientTest, RetriesUntilTheErrorHasAHandler) {
    const auto client = MakeClient("m1");
    Connect(*client);
    server.handlers.Set<JoinMatchMessage>([this](int32_t sender, const JoinMatchMessage&) {
        server.Send(GameplayErrorMessage{500, "not now"}, std::vector{sender});
    });
    client->ForceDisconnect(true);
    Pass(3.0);
    Take();
    const auto followErrors = client->OnConnectErrorHandler.Add([this] { Note("connect error"); });
    ListenForState(*client);
    Pass(3.0);
    EXPECT_THAT(Take(), testing::Contains("connect error").Times(1));
}

TEST_F(GameplayClientTest, DoesNotReconnectOnceDisconnectedOrDisposed) {
    for (const bool dispose : {false, true}) {
        const auto client = MakeClient("m1");
        Connect(*client);
        Pass(0.2);
        server.Disconnect(player);
        Pass(0.1);
        Take();
        dispose ? client->Dispose() : client->Disconnect(true);
        Pass(2.0);
        client->SendReadyForMatch();
        EXPECT_THAT(Take(), ElementsAre());
    }
}

TEST_F(GameplayClientTest, ReportsStartAndCancellationOnce) {
    const auto client = MakeClient("m1");
    client->OnMatchStarted([this](const StartMatchMessage&) { Note("started"); });
    client->OnMatchCancelled([this](const CancelMatchMessage&) { Note("cancelled"); });
    Connect(*client);
    Pass(0.2);
    Take();
    for (int i = 0; i < 2; ++i) Send(StartMatchMessage());
    for (int i = 0; i < 2; ++i) Send(CancelMatchMessage());
    Pass(2.0);
    EXPECT_THAT(Take(), ElementsAre("started", "cancelled", "left"));
}

TEST_F(GameplayClientTest, ConnectsThroughTheProxy) {
    const uint16_t port = server.Port();
    Settings().port = 0;
    const auto client =
        std::make_unique<GameplayClient>(engine, "m1", "203.0.113.5", uint16_t{9},
                                         CreateConnectionClient(engine, "127.0.0.1:" + std::to_string(port)), false);
    Connect(*client);
    Pass(0.2);
    EXPECT_THAT(Take(), ElementsAre("before join", "join m1 token", "seed 10", "preparing"));
}

TEST_F(GameplayClientTest, MeasuresTheRoundTripRegularly) {
    Settings().conditions.delay = 0.05;
    const auto client = MakeClient("m1");
    Connect(*client);
    Pass(0.5);
    std::vector<std::vector<int16_t>> reports;
    client->StartLatencyMonitor(1000, [&](const std::vector<int16_t>& samples) { reports.push_back(samples); });
    Pass(2.5);
    client->StopLatencyMonitor();
    client->StopLatencyMonitor();
    ASSERT_EQ(reports.size(), 1u);
    ASSERT_EQ(reports[0].size(), 3u);
    // The measured round trip takes longer than the simulated delay of 2 x 50 ms, because the client and the server
    // read the network only once per frame.
    for (const int16_t sample : reports[0]) EXPECT_NEAR(sample, 140, 40);

    Connect(*client);  // reconnecting restarts the monitor
    Pass(1.5);
    client->Disconnect(true);
    ASSERT_EQ(reports.size(), 2u);
    EXPECT_GT(reports[1].size(), 3u);
}

}  // namespace
