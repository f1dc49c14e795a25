#include <gmock/gmock.h>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "match/replay/ReplaySerializerUtil.h"
#include "model/bots/BotManager.h"
#include "net/transport/KcpTransport.h"
#include "server/bots/ECSBotPreInputSystems.h"
#include "tests/metagame/ShippedConfigs.h"
#include "tests/server/ServerFixture.h"
#include "tests/server/TestClient.h"

using namespace Server;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class MatchOverNetworkTest : public ServerFixture {
protected:
    // Connects a player to the match. The first call also creates the match.
    TestClient& Play(const std::string& name, MatchKind kind = MatchKind::Tour) {
        if (router.GetMatchesCount() == 0) router.ReceivedCreateMatch(kind, matchmaking);
        TestClient& client = *clients.emplace_back(std::make_unique<TestClient>(
            services, matchmaking, name, CreateNetworkClient(engine, "match-1", server.Port())));
        client.Join();
        return client;
    }
    bool PassUntilBothHaveStarted(const TestClient& ann, const TestClient& bob) {
        return PassUntil([&] { return ann.HasStarted() && bob.HasStarted(); }, 5);
    }

    Metagame::ServerMatchmakingData matchmaking = MakeMatchmaking();
    Platform::UniformRandom random{engine.random};
    Platform::Scene& scene = engine.scenes.Add("ServerScene");
    MatchRouter router{{services, settings, server, remote, endHandlers, scene, nullptr,
                        [this](Gameplay::MatchBelongings& belongings, Contexts& contexts, Gameplay::RowSystems& rows) {
                            Gameplay::AddBotSystems(
                                {contexts, belongings.assets->Config, belongings.remoteConfig, random}, rows);
                        }}};
    std::vector<std::unique_ptr<TestClient>> clients;
};

TEST_F(MatchOverNetworkTest, PlaysToTheEndOnABadNetwork) {
    Net::KcpTransport::Instance(engine)->settings.conditions = {.delay = 0.06, .jitter = 0.02, .loss = 0.03};
    const TestClient& ann = Play("ann");
    const TestClient& bob = Play("bob");
    ASSERT_TRUE(PassUntil([&] { return !remote.ends.empty(); }, 1200));
    Pass(0.5);
    for (const TestClient* client : {&ann, &bob}) {
        EXPECT_THAT(client->log, ElementsAre("prepare", "start", "ended"));
        EXPECT_EQ(client->result.Result.size(), 2u);
    }
    EXPECT_THAT(logged, IsEmpty());

    ASSERT_EQ(remote.ends.size(), 1u);
    const MatchEndReport& report = remote.ends[0].report;
    EXPECT_EQ(report.Winner.Points, 3);
    EXPECT_LT(report.Loser.Points, 3);
    EXPECT_THAT(report.ForfeiterIds, IsEmpty());
    const auto replay = Gameplay::ReplaySerializerUtil::Parse(uploader.files["match-1.dkr"], services.configHash);
    ASSERT_TRUE(replay);
    EXPECT_GT(replay->inputs.size(), 10u);
}

// The server and all clients must simulate the match with the same racket strings. Otherwise, clients would predict
// wrong movements.
TEST_F(MatchOverNetworkTest, StartsWithTheStringsThatPlayersChose) {
    router.ReceivedCreateMatch(MatchKind::Tour, matchmaking);
    TestClient ann(services, matchmaking, "ann", CreateNetworkClient(engine, "match-1", server.Port(), true));
    TestClient bob(services, matchmaking, "bob", CreateNetworkClient(engine, "match-1", server.Port()));
    ann.chosenString = "fac36146-9b3e-436b-82e8-65344745770a";
    ann.Join();
    bob.Join();
    ASSERT_TRUE(PassUntilBothHaveStarted(ann, bob));
    for (const TestClient* client : {&ann, &bob}) EXPECT_THAT(client->log, ElementsAre("prepare", "equipped", "start"));

    const auto& session = dynamic_cast<MatchServer&>(*router.FindMatch("match-1"));
    for (const GameEntity* player : session.World.Contexts().game().GetGroup(GameMatcher::ECSPlayer)) {
        const bool isAnn = player->eCSPlayer().Id == 1;
        EXPECT_EQ(player->eCSConsumable().ItemId, isAnn ? ann.chosenString : "string-spring");
        EXPECT_EQ(player->eCSStamina().MaxValue, (isAnn ? ann : bob).Player().eCSStamina().MaxValue);
    }
}

// Ann chooses a racket string that was added to the game today. Bob's game still uses yesterday's cards.
TEST_F(MatchOverNetworkTest, PlayersCanMeetStringsThatTheirGameDoesNotKnow) {
    boost::json::object cards = ShippedConfigs::Read("Items", {});
    cards.at("content").as_object().erase("string-mirror");
    Metagame::ItemConfigCollection yesterday;
    yesterday.UpdateConfig(cards);
    const Gameplay::MatchServices outdated{engine, parameters, configuration, yesterday, tours, "hash"};
    router.ReceivedCreateMatch(MatchKind::Tour, matchmaking);
    TestClient ann(services, matchmaking, "ann", CreateNetworkClient(engine, "match-1", server.Port(), true));
    TestClient bob(outdated, matchmaking, "bob", CreateNetworkClient(engine, "match-1", server.Port()));
    ann.chosenString = "string-mirror";
    ann.Join();
    bob.Join();
    EXPECT_TRUE(PassUntilBothHaveStarted(ann, bob));
}

TEST_F(MatchOverNetworkTest, PlayerCanPlayAgainstABot) {
    const auto bot = MakePlayer("bot", Gameplay::Team::B);
    bot->AccessToken = bot->PlayerId;
    bot->BotSkill = "medium";
    matchmaking.P2 = bot;
    matchmaking.BotProfiles = {std::make_shared<Metagame::BotProfile>(
        Gameplay::BotManager().CreateBot(bot->PlayerId, Gameplay::BotSkillLevel::Medium))};
    TestClient& ann = Play("ann");
    ASSERT_TRUE(PassUntil([&] { return !remote.ends.empty(); }, 1200));
    Pass(0.1);
    EXPECT_THAT(ann.log, ElementsAre("prepare", "start", "ended", "bot-id left"));
    ann.Disconnect();
    Pass(0.1);
    EXPECT_EQ(router.GetMatchesCount(), 0u);
    EXPECT_THAT(logged, IsEmpty());
}

TEST_F(MatchOverNetworkTest, ContinuesAfterAPlayerReconnects) {
    matchmaking.Points = 7;  // enough points for the match to continue after the interruption
    TestClient& ann = Play("ann");
    TestClient& bob = Play("bob");
    ASSERT_TRUE(PassUntilBothHaveStarted(ann, bob));
    Pass(20);
    ann.Disconnect();
    Pass(5);
    ann.Reconnect();
    ASSERT_TRUE(PassUntil([&] { return !remote.ends.empty(); }, 1200));
    Pass(0.5);
    EXPECT_THAT(remote.ends[0].report.ForfeiterIds, IsEmpty());
    EXPECT_THAT(bob.log, ElementsAre("prepare", "start", "ann-id left", "joined", "ended"));
    EXPECT_THAT(ann.log, ElementsAre("prepare", "start", "ended"));
    EXPECT_THAT(logged, IsEmpty());

    const auto replay = Gameplay::ReplaySerializerUtil::Parse(uploader.files["match-1.dkr"], services.configHash);
    int strokesSince = 0;
    for (const Gameplay::ReplayInput& input : replay->inputs) {
        if (input.type != Gameplay::InputMessageType::StrokeInput || input.tick < 500) continue;
        strokesSince += input.DeserializeMessage<Gameplay::ECSStrokeInputComponent>()->OwnerId == 1;
    }
    EXPECT_GT(strokesSince, 0) << "Ann plays on";
}

TEST_F(MatchOverNetworkTest, PlayerWhoStaysAwayForfeits) {
    TestClient& ann = Play("ann");
    TestClient& bob = Play("bob");
    ASSERT_TRUE(PassUntilBothHaveStarted(ann, bob));
    ann.Disconnect();
    Pass(19.5);
    EXPECT_THAT(remote.ends, IsEmpty());
    Pass(1.0);
    ASSERT_EQ(remote.ends.size(), 1u);
    EXPECT_THAT(remote.ends[0].report.ForfeiterIds, ElementsAre("ann-id"));
    EXPECT_EQ(remote.ends[0].report.Winner.Player->PlayerId, "bob-id");
    EXPECT_THAT(bob.log, ElementsAre("prepare", "start", "ann-id left", "ended"));
    bob.Disconnect();
    Pass(15);
    ann.Reconnect();
    Pass(1.0);
    EXPECT_THAT(ann.log, ElementsAre("prepare", "start", "ended"));
    ann.Disconnect();
    Pass(0.1);
    EXPECT_EQ(router.GetMatchesCount(), 0u);
    EXPECT_THAT(remote.cancelled, IsEmpty());
}

TEST_F(MatchOverNetworkTest, WaitsIfBothPlayersAreAway) {
    for (const MatchKind kind : {MatchKind::Tournament, MatchKind::Tour}) {
        clients.clear();
        TestClient& ann = Play("ann", kind);
        TestClient& bob = Play("bob", kind);
        ASSERT_TRUE(PassUntilBothHaveStarted(ann, bob));
        ann.Disconnect();
        bob.Disconnect();
        Pass(20.8);
        EXPECT_EQ(router.GetMatchesCount(), 1u);
        Pass(0.4);
        // If both players stay away, an ordinary match ends as forfeited, but the server keeps it for a while so that
        // the players can still get the result. Tournament matches can't be forfeited, so the server cancels them.
        EXPECT_EQ(router.GetMatchesCount(), kind == MatchKind::Tournament ? 0u : 1u);
        EXPECT_THAT(remote.cancelled, ElementsAre("match-1"));
    }
    ASSERT_EQ(remote.ends.size(), 1u);
    EXPECT_EQ(remote.ends[0].kind, MatchKind::Tour);
    for (const auto& client : clients) {
        Pass(30);
        client->Reconnect();
        Pass(1);
        EXPECT_EQ(client->log.back(), "ended") << "the server keeps the result for absent players";
        client->Disconnect();
    }
    Pass(0.1);
    EXPECT_EQ(router.GetMatchesCount(), 0u);
}

}  // namespace
