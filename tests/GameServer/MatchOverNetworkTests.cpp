#include <gmock/gmock.h>

#include "ecs/generated/components/rules.h"
#include "match/replay/ReplaySerializerUtil.h"
#include "tests/GameServer/ServerFixture.h"
#include "tests/GameServer/TestClient.h"

using namespace Server;
using testing::ElementsAre;

namespace {

class MatchOverNetworkTest : public ServerFixture {
protected:
    TestClient& AddClient(const std::string& name) {
        return *clients.emplace_back(std::make_unique<TestClient>(
            services, MakeMatchmaking(), name, CreateNetworkClient(engine, "match-1", server.Port())));
    }

    Platform::Scene& scene = engine.scenes.Add("ServerScene");
    MatchRouter router{{services, settings, server, remote, endHandlers, scene}};
    std::vector<std::unique_ptr<TestClient>> clients;
};

TEST_F(MatchOverNetworkTest, PlaysToTheEnd) {
    ASSERT_EQ(router.ReceivedCreateMatch(MatchKind::Tour, MakeMatchmaking()).code(), "TEN-200");
    TestClient& ann = AddClient("ann");
    TestClient& bob = AddClient("bob");
    ann.Join();
    bob.Join();
    ASSERT_TRUE(PassUntil([&] { return !remote.ends.empty(); }, 1200));
    Pass(0.5);
    for (const TestClient* client : {&ann, &bob}) {
        EXPECT_THAT(client->log, ElementsAre("prepare", "start", "ended"));
        EXPECT_EQ(client->result.Result.size(), 2u);
    }
    EXPECT_THAT(logged, ElementsAre());

    ASSERT_EQ(remote.ends.size(), 1u);
    const MatchEndReport& report = remote.ends[0].report;
    EXPECT_EQ(report.Winner.Points, 7);
    EXPECT_LT(report.Loser.Points, 7);
    EXPECT_THAT(report.ForfeiterIds, ElementsAre());
    const auto replay = Gameplay::ReplaySerializerUtil::Parse(uploader.files["match-1.dkr"], services.configHash);
    ASSERT_TRUE(replay);
    EXPECT_GT(replay->inputs.size(), 50u);
}

}  // namespace
