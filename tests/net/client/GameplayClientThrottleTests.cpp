#include "net/client/GameplayClientThrottle.h"

#include <gmock/gmock.h>

#include "gameplay/simulation/tuning/GameRemoteConfig.h"
#include "net/loopback/LocalGameClient.h"
#include "net/loopback/LocalGameServer.h"
#include "net/messages/InputMessage.h"
#include "net/messages/SessionMessages.h"
#include "net/messages/StateMessages.h"
#include "platform/loop/Engine.h"

using namespace Gameplay;
using namespace Server;

namespace {

// A client with an artificial delay, connected to a server in the same process. Even without the artificial delay, each
// message takes one frame of 10 ms.
class ThrottleTest : public testing::Test {
protected:
    ThrottleTest() {
        loopback->serverHandlers.Set<JoinMatchMessage>([this](ConnectionId sender, const JoinMatchMessage&) {
            server.SendMessage(PrepareMatchMessage(), sender);
        });
        loopback->serverHandlers.Set<PreparingMatchMessage>([](ConnectionId, const PreparingMatchMessage&) {});
        bool joined = false;
        client.Connect("token", {}, [&](const PrepareMatchMessage&) { joined = true; }, {});
        while (!joined) Frame();
    }
    void Frame() {
        clock->Advance(0.01);
        engine.RunFrame();
    }
    void Pass(double seconds) {
        for (; seconds > 0.005; seconds -= 0.01) Frame();
    }

    Platform::ManualClock* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
    std::shared_ptr<LoopbackManager> loopback = std::make_shared<LoopbackManager>(engine);
    const GameRemoteConfig config;
    LocalGameServer server{loopback, config};
    GameplayClientThrottle client{engine, CreateLocalGameplayClient(engine, loopback), 0.5f, 0.25f};
};

TEST_F(ThrottleTest, DelaysSentMessagesAndKeepsTheirOrder) {
    std::vector<std::pair<size_t, double>> inputs;
    const double sent = engine.time.time;
    loopback->serverHandlers.Set<InputMessage>([&](ConnectionId, const InputMessage& message) {
        inputs.emplace_back(message.Inputs.size(), engine.time.time - sent);
    });
    for (size_t i = 1; i <= 50; ++i) {
        InputMessage message;
        message.Inputs.resize(i);
        client.SendInputs(message);
    }
    Pass(0.25);
    EXPECT_TRUE(inputs.empty());
    Pass(2.0);
    ASSERT_EQ(inputs.size(), 50u);
    EXPECT_LE(inputs[0].second, 0.375 + 0.03);
    for (size_t i = 1; i < 50; ++i) {
        EXPECT_EQ(inputs[i].first, i + 1);
        EXPECT_GE(inputs[i].second - inputs[i - 1].second, 0.0099);
    }
    EXPECT_GE(inputs[49].second - inputs[0].second, 49 * 0.02 - 0.02);
}

TEST_F(ThrottleTest, DelaysReceivedMessagesAndKeepsTheirOrder) {
    std::vector<int> states;
    client.OnBallStateChange([&](Platform::NetworkReader& reader) { states.push_back(reader.ReadByte()); });
    for (uint8_t i = 0; i < 20; ++i) server.SendMessage(StateChangeBallMessage{{i}}, 1);
    Pass(0.25);
    EXPECT_TRUE(states.empty());
    Pass(0.2);
    ASSERT_EQ(states.size(), 20u);
    EXPECT_TRUE(std::ranges::is_sorted(states));

    server.SendMessage(StateChangeBallMessage{{1}}, 1);
    Pass(0.1);
    client.Dispose();  // before the delayed ball state arrives
    Pass(1.0);
    EXPECT_EQ(states.size(), 20u);
}

}  // namespace
