#include <gmock/gmock.h>

#include "gameplay/simulation/tuning/GameRemoteConfig.h"
#include "net/loopback/LocalGameClient.h"
#include "net/loopback/LocalGameServer.h"
#include "net/messages/SessionMessages.h"
#include "platform/loop/Engine.h"
#include "tests/core/logging/HeardReports.h"
#include "tests/core/logging/LogListener.h"

using namespace Gameplay;
using namespace Server;
using testing::ElementsAre;

namespace {

class LoopbackTest : public testing::Test {
protected:
    LoopbackTest() {
        joins = server.RegisterHandler<JoinMatchMessage>([this](ConnectionId sender, const JoinMatchMessage& message) {
            Note("join " + std::to_string(sender) + " " + message.AccessToken.value_or("-"));
            server.SendMessage(PrepareMatchMessage(), sender);
            return HandlerResult();
        });
        checks =
            server.RegisterHandler<HealthCheckMessage>([this](ConnectionId sender, const HealthCheckMessage& message) {
                server.SendMessage(message, std::vector{NoConnection, sender, 77});
                return HandlerResult();
            });
    }

    void Frame() {
        Note("|");
        clock->Advance(0.02);
        engine.RunFrame();
    }
    void Note(const std::string& text) { log.push_back(text); }
    std::vector<std::string> Take() { return std::exchange(log, {}); }

    std::vector<std::string> log;
    const LogListener listener{[this](const LogEvent& event) { Note(event.messageTemplate); }};
    Platform::ManualClock* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
    std::shared_ptr<LoopbackManager> loopback = std::make_shared<LoopbackManager>(engine);
    const GameRemoteConfig config;
    LocalGameServer server{loopback, config};
    Platform::Subscription joins, checks;
};

TEST_F(LoopbackTest, DeliversInTheNextFrame) {
    const auto client = CreateLocalGameplayClient(engine, loopback);
    client->Connect(
        "token", [this] { Note("connected"); }, [this](const PrepareMatchMessage&) { Note("prepare"); }, {});
    const Marrowvale::HeardReports reports;
    for (int i = 0; i < 4; ++i) Frame();
    EXPECT_THAT(Take(), ElementsAre("|", "connected", "|", "join 1 token", "|", "prepare", "|", "{0}"));
    const int preparing = Net::TypeOf<PreparingMatchMessage>().id;
    EXPECT_THAT(reports.texts,
                ElementsAre("Local Server is not registered for message type = " + std::to_string(preparing)));

    client->OnHealthCheck([this] { Note("answer"); });
    client->SendHealthCheck();
    client->SendHealthCheck();
    for (int i = 0; i < 3; ++i) Frame();
    EXPECT_THAT(Take(), ElementsAre("|", "|", "answer", "answer", "|"));
}

TEST_F(LoopbackTest, ForgetsADisconnectedClient) {
    const auto client = CreateLocalGameplayClient(engine, loopback);
    const auto errors = client->OnConnectErrorHandler.Add([this] { Note("connect error"); });
    client->Connect("token", {}, {}, {});
    for (int i = 0; i < 5; ++i) Frame();
    Take();
    server.SendMessage(LeftMatchMessage(), 1);
    Frame();
    EXPECT_THAT(Take(),
                ElementsAre("|", "Client Handler on Local Server is not registered for message type = {MessageType}"));

    client->ForceDisconnect(true);
    server.SendMessage(LeftMatchMessage(), 1);
    Frame();
    EXPECT_THAT(
        Take(),
        ElementsAre("|", "Local Server doesn't know about connid = {ConnectionId}, message type = {MessageType}"));
    for (int i = 0; i < 30; ++i) Frame();
    EXPECT_THAT(Take(), testing::Contains("connect error"));  // because the client has no handlers for game states

    client->Connect("again", {}, {}, {});
    for (int i = 0; i < 2; ++i) Frame();
    EXPECT_THAT(Take(), ElementsAre("|", "|", "join 2 again"));
}

}  // namespace
