#include "net/server/GameServer.h"

#include <gmock/gmock.h>

#include "gameplay/simulation/tuning/GameRemoteConfig.h"
#include "net/messages/MatchResultMessages.h"
#include "net/messages/SessionMessages.h"
#include "tests/net/TransportFixture.h"

using namespace Server;
using testing::ElementsAre;

namespace {

class GameServerTest : public Net::TransportFixture, public IMetricsReporter {
protected:
    GameServerTest() {
        gameServer.Initialize(2);
        ready =
            gameServer.RegisterHandler<ReadyForMatchMessage>([this](ConnectionId sender, const ReadyForMatchMessage&) {
                log.push_back("ready " + std::to_string(sender));
                return sender < 0 ? HandlerResult() : HandlerResult{404, "Match not found"};
            });
        left = gameServer.OnDisconnectedHandler.Add(
            [this](ConnectionId who, bool) { log.push_back("left " + std::to_string(who)); });
    }
    void ReportCount(std::string_view name, Tags tags, double) override {
        EXPECT_EQ(name, "tarnix_game_handlers");
        for (const auto& [key, value] : tags) {
            if (key != "messageType") log.push_back(std::string(value));
        }
    }
    void ReportGauge(std::string_view, Tags, double) override {}
    void ReportSummary(std::string_view, Tags, double) override {}
    std::vector<std::string> Take() { return std::exchange(log, {}); }

    std::vector<std::string> log;
    const Gameplay::GameRemoteConfig config;
    GameServer gameServer{engine, config, this};
    Platform::Subscription ready, left;
};

TEST_F(GameServerTest, BotsRespondOneFrameLater) {
    const ConnectionId bot = gameServer.CreateBotConnection();
    EXPECT_EQ(bot, -1);
    EXPECT_EQ(gameServer.ConnectionsCount(), 0u);
    gameServer.SendMessage(PrepareMatchMessage(), std::vector{bot, -9, NoConnection});
    gameServer.SendMessage(StartMatchMessage(), bot);
    EXPECT_THAT(Take(), ElementsAre());
    Frame();
    EXPECT_THAT(Take(), ElementsAre("ready -1", "200", ""));
    gameServer.SendMessage(MatchEndedMessage(), bot);
    gameServer.SendMessage(CancelMatchMessage(), bot);
    Frame();
    EXPECT_THAT(Take(), ElementsAre("left -1"));
}

TEST_F(GameServerTest, ReusesBotIdsOnlyWhenTheyAreFree) {
    for (int i = 0; i < 5001; ++i) gameServer.CreateBotConnection();
    gameServer.Disconnect(-7);
    EXPECT_EQ(gameServer.CreateBotConnection(), -7);
    EXPECT_EQ(gameServer.CreateBotConnection(), -5002) << "all other ids are taken";
}

TEST_F(GameServerTest, ReceivesAndAnswersMessagesOfClients) {
    Net::NetworkClient client(engine);
    client.Connect("127.0.0.1", gameServer.Port());
    ASSERT_TRUE(PassUntil([&] { return client.IsConnected(); }));
    client.Send(ReadyForMatchMessage());
    Pass(0.1);
    EXPECT_THAT(Take(), ElementsAre("ready 1", "404", "Match not found"));
    gameServer.Stop();
    EXPECT_THAT(Take(), ElementsAre("left 1"));
}

}  // namespace
