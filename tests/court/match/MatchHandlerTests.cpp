#include "court/match/handlers/MatchHandler.h"

#include "court/match/handlers/NullCollaborators.h"
#include "ecs/generated/components/movement.h"
#include "net/messages/SessionMessages.h"
#include "tests/court/match/LocalMatchTest.h"
#include "tests/court/match/SpokenClient.h"
#include "ui/views/ScreenTree.h"
#include "ui/wireframe/SceneWireframe.h"
#include "ui/wireframe/UIConnectionUIHandler.h"

namespace Gameplay {
namespace {

using testing::ElementsAre;

class MatchHandlerTest : public LocalMatchTest, protected IMatchScreen, protected NullMatchAftermath {
protected:
    void ShowResults(const MatchResults& results) override {
        events.push_back("results " + std::to_string(results.size()));
    }
    void ShowTapToContinue() override { events.push_back("continue"); }
    bool VictoryAnimationCompleted() const override { return false; }
    void ShowEmoji(int32_t, const std::string&) override {}
    void ShowSpeech(int32_t, const std::string&) override {}

    int32_t GetOldLeagueRank() const override { return 5; }
    void GetTopnLeague(std::function<void(const Metagame::LeagueRankingInfo&)> success,
                       std::function<void()>) override {
        Metagame::LeagueRankingInfo ranking;
        ranking.Entries.push_back({.PublicId = "ana", .Rank = newRank, .IsPlayer = true});
        success(ranking);
    }
    void RequestPresentLeagueRankUp(const Metagame::LeagueRankingInfo&, int32_t from, int32_t to) override {
        events.push_back("from " + std::to_string(from) + " to " + std::to_string(to));
    }

    std::unique_ptr<MatchHandler> Lead(const LocalMatch& lesson) { return Lead(lesson, lesson.Client()); }
    std::unique_ptr<MatchHandler> Lead(const LocalMatch& lesson, IGameplayClient& client) {
        const auto leave = [this](bool restart) { events.push_back(restart ? "restart" : "exit"); };
        return std::make_unique<MatchHandler>(MatchHandlerServices{
            lesson.World(), "ana", client, wireframe, connections, *this, *this, monitor, analytics, waitTimer,
            Platform::CoroutineUtil(engine, "Routines"), [] {}, leave, [this] { events.push_back("cancel"); }});
    }
    std::string See() {
        for (int i = 0; i < 100; ++i) Pass(0.02);  // until closed screens have faded out
        return Marrowvale::UI::DescribeScreens(engine);
    }

    UIBasicViewControllerFactory screens{engine};
    Marrowvale::TaskBarrierFactory barriers;
    Marrowvale::UI::SceneWireframe wireframe{screens, barriers};
    UIConnectionUIHandler connections{screens, wireframe.Window()};
    NullGameMonitor monitor;
    Analytics::NullAppAnalytics analytics;
    Utils::NullReceivePositionWaitTimerUtil waitTimer;
    const std::unique_ptr<LocalMatch> lesson =
        manager.CreateOnboardShortLocalMatch(LocalMatchManager::GetShortMatchConfig());
    std::vector<std::string> events;
    int32_t newRank = 3;
};

TEST_F(MatchHandlerTest, MatchEndShowsTheResults) {
    std::unique_ptr<MatchHandler> handler;
    ASSERT_TRUE(Play(*lesson, [&] { return handler && handler->MatchEnded(); }, [&] { handler = Lead(*lesson); }));
    EXPECT_THAT(events, ElementsAre("results 2", "from 5 to 3", "continue"));
    auto& matchIsGone = lesson->Client().OnUnableToReconnectHandler;
    EXPECT_FALSE(matchIsGone.Empty()) << "without a listener, the client would keep trying to reconnect";
    matchIsGone();
    handler->Cancel();
    EXPECT_EQ(events.size(), 3u) << "a finished match can't be left or cancelled";
}

TEST_F(MatchHandlerTest, ServerCanOverrideAttributesOfPlayers) {
    SpokenClient server;
    std::unique_ptr<MatchHandler> handler;
    ASSERT_TRUE(Play(*lesson, [&] { return handler != nullptr; }, [&] { handler = Lead(*lesson, server); }));
    const auto speedOf = [&](int16_t id) {
        const auto& players = lesson->World().Contexts().game().GetEntitiesWithECSPlayer(id);
        return (*players.begin())->eCSGameplayAttributes().CharacterAttributes->Physics().CharacterSpeed;
    };
    Server::StartMatchMessage start;
    start.StatsOverrides[1] = "no strengths";
    start.StatsOverrides[2] = R"({"speed": 4.5})";
    const float before = speedOf(1);
    server.handlers.Call(start);
    EXPECT_EQ(speedOf(1), before);
    EXPECT_EQ(speedOf(2), 4.5f);
}

TEST_F(MatchHandlerTest, LostConnectionShowsAWaitingScreen) {
    std::unique_ptr<MatchHandler> handler;
    const auto hasBegun = [&] { return handler && See().find("LoadingView") == std::string::npos; };
    ASSERT_TRUE(Play(*lesson, hasBegun, [&] { handler = Lead(*lesson); }));
    IGameplayClient& client = lesson->Client();
    const std::string before = See();
    client.OnDisconnectedHandler();
    EXPECT_NE(See(), before) << "a waiting screen appears";
    client.OnReconnectedHandler();
    EXPECT_EQ(See(), before);
}

TEST_F(MatchHandlerTest, FailedConnectionOffersARetryOrRestarts) {
    const auto handler = Lead(*lesson);
    IGameplayClient& client = lesson->Client();
    const std::string before = See();
    client.OnConnectErrorHandler();
    EXPECT_THAT(events, ElementsAre("restart")) << "without listeners for the match state, a restart is needed";
    client.OnBallStateChange([](Platform::NetworkReader&) {});
    client.OnPlayerStateChange([](Platform::NetworkReader&) {});
    client.OnConnectErrorHandler();
    EXPECT_NE(See(), before) << "the player is offered a retry";
    client.OnUnableToReconnectHandler();
    EXPECT_THAT(events, ElementsAre("restart", "restart"));
    handler->Cancel();
    EXPECT_EQ(events.back(), "cancel");
}

}  // namespace
}  // namespace Gameplay
