#include <gmock/gmock.h>

#include "match/replay/ReplayMatchData.h"
#include "match/replay/ReplaySerializerUtil.h"
#include "server/local/LocalMatchRouter.h"
#include "tests/server/ServerFixture.h"
#include "tests/server/TestClient.h"

using namespace Server;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class LocalMatchTest : public ServerFixture {
protected:
    std::unique_ptr<Gameplay::LocalMatchRouter> Serve(const Metagame::ServerMatchData& match) {
        auto router = std::make_unique<Gameplay::LocalMatchRouter>(services, settings, remoteConfig, match);
        router->Session().MatchResultParser = endHandlers.CreateOnlineEndMatchHandler(match);
        router->Session().OnMatchEndedHandler = [this](const MatchEndReport& report, MatchResultCallback result) {
            remote.MatchEnded(MatchKind::Tour, report, std::move(result), {});
        };
        return router;
    }

    const Gameplay::MatchManager matches{services};
};

TEST_F(LocalMatchTest, MatchAndReplayRunWithoutANetwork) {
    const Metagame::ServerMatchmakingData matchmaking = MakeMatchmaking();
    const auto match = Metagame::CreateServerMatchData(matchmaking, Metagame::NumberPlayers(matchmaking), 11, 0, "eu");
    auto router = Serve(match);
    router->Session().World = matches.CreateServerMatch(remoteConfig, match, {}, router->Session());
    TestClient ann(services, matchmaking, "ann", router->CreateClient());
    TestClient bob(services, matchmaking, "bob", router->CreateClient());
    ann.Join();
    bob.Join();
    ASSERT_TRUE(PassUntil([&] { return !remote.ends.empty(); }, 1200));
    Pass(0.1);
    for (const TestClient* client : {&ann, &bob}) EXPECT_THAT(client->log, ElementsAre("prepare", "start", "ended"));
    EXPECT_THAT(logged, IsEmpty());
    router.reset();
    Frame();

    const auto replay = Gameplay::ReplaySerializerUtil::Parse(uploader.files["match-1.dkr"], services.configHash);
    ASSERT_TRUE(replay);
    const auto recorded = Metagame::CreateServerMatchData(Metagame::CreateMatchmakingData(replay->matchData, items),
                                                          replay->matchData.GameIds(), replay->matchData.seed, 0, "eu");
    router = Serve(recorded);
    router->Session().World =
        matches.CreateReplayServerMatch(replay->gameplayRemoteConfig, recorded, replay->inputs, router->Session());
    const auto spectator = router->CreateClient();
    std::optional<ReplayMatchEndedMessage> end;
    spectator->OnReplayMatchEnded([&](const ReplayMatchEndedMessage& message) { end = message; });
    spectator->ConnectAsSpectator({}, {}, {});
    Pass(0.1);
    router->Session().ForceStart();
    ASSERT_TRUE(PassUntil([&] { return end.has_value(); }, 1200));
    for (const auto& side : {remote.ends[0].report.Winner, remote.ends[0].report.Loser}) {
        // The winner needs a lead of two points, so the replay may end with more than PointsToWinGame points. The
        // report contains at most PointsToWinGame.
        EXPECT_EQ(std::min(end->scores.at(side.Player->Team), match.PointsToWinGame), side.Points);
    }
}

}  // namespace
