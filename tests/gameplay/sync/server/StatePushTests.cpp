#include "ecs/generated/components/flight.h"
#include "gameplay/sync/server/StatePushSystems.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/sync/server/ECSInputAckSystem.h"
#include "gameplay/sync/server/ECSLatencyCheckSystem.h"
#include "gameplay/sync/server/ECSServerCheatsHandlerSystem.h"
#include "gameplay/sync/server/GameStatePushSystems.h"
#include "gameplay/sync/server/PushRequests.h"
#include "gameplay/sync/state/EntityNetworkSerializer.h"
#include "platform/wire/NetworkReader.h"
#include "tests/gameplay/sync/Tuning.h"
#include "tests/gameplay/sync/server/ServerWorld.h"

using namespace Gameplay;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {

struct StatePush : testing::Test {
    ServerWorld world;
    ECSBallStateWatcherSystem ballWatcher{world.contexts.game(), world.contexts.remoteState()};
    Feature endOfStep;

    StatePush() {
        Contexts& contexts = world.contexts;
        endOfStep.Add<ECSSpectatorJoinSystem>(world.session, contexts.game());
        endOfStep.Add<ECSGameStatePreResyncSystem>(contexts.input(), contexts.remoteState());
        endOfStep.Add<ECSInputAckSystem>(contexts.game(), contexts.input(), contexts.remoteState());
        endOfStep.Add<ECSGameStateWatcherSystem>(contexts.game(), contexts.remoteState(), contexts.gameState());
        endOfStep.Add<ECSResyncSystems>(world.session, contexts);
        endOfStep.Add<ECSServerSerializerSystems>(world.session, contexts);
        endOfStep.Add<ECSStateCleanupSystem>(contexts.remoteState());
        world.session.OnSpectatorJoinHandler(7);
        world.ball->AddECSOwner(1);
    }

    template <class Kind>
    void Approve(const typename Kind::PreInput& preInput) {
        InputEntity* entity = world.contexts.input().CreateEntity();
        AddCopy<typename Kind::PreInput>(*entity, Kind::preInput, preInput);
        entity->setECSApproved(true);
    }
    void Step() {
        world.session.balls.clear();
        world.session.players.clear();
        world.session.gameStates.clear();
        endOfStep.Execute();
        for (InputEntity* entity : world.contexts.input().GetEntities()) entity->Destroy();
        EXPECT_EQ(world.contexts.remoteState().Count(), 0u);
    }
    // Returns a pair of player ids for each player state that was sent: whose state it is, and who received it.
    std::vector<std::pair<int32_t, int32_t>> PlayerMessages() {
        std::vector<std::pair<int32_t, int32_t>> sent;
        for (const RecordingSession::State& state : world.session.players) {
            Platform::NetworkReader reader(std::span(state.data).subspan(1));
            RemoteStateEntity* entity = world.contexts.remoteState().CreateEntity();
            EntityNetworkSerializer::Deserialize(*entity, reader);
            sent.emplace_back(entity->eCSPlayer().Id, state.recipient);
            entity->Destroy();
        }
        return sent;
    }
    std::vector<int32_t> BallRecipients() {
        std::vector<int32_t> recipients;
        for (const RecordingSession::State& state : world.session.balls) recipients.push_back(state.recipient);
        return recipients;
    }
};

TEST_F(StatePush, InputSendsTheNewStateToAffectedClients) {
    Approve<MoveKind>({90, 1, {}});
    Approve<EmojiKind>({90, 1, "smile"});
    Step();
    EXPECT_THAT(PlayerMessages(), UnorderedElementsAre(std::pair(1, 1), std::pair(1, 2), std::pair(1, 7)));
    EXPECT_THAT(BallRecipients(), IsEmpty());
    EXPECT_EQ(world.player1->eCSReceivedInputServerTimestamp().ServerTick, 100);
    EXPECT_FALSE(world.player2->hasECSReceivedInputServerTimestamp());

    Approve<ThrowKind>({90, 2});
    Step();
    EXPECT_THAT(BallRecipients(), UnorderedElementsAre(1, 2, 7));

    Approve<ReceiveBallKind>({90, 2, 0});
    Step();
    EXPECT_THAT(BallRecipients(), ElementsAre(1)) << "the striker is told that the ball will be received";
    EXPECT_EQ(world.player2->eCSLastBallSynchronization().Tick, 90);

    InputEntity* identity = world.contexts.input().CreateEntity();
    identity->AddECSPreIdentityInput({.SimulationTick = 90, .OwnerId = 2});
    identity->setECSApproved(true);
    Step();
    EXPECT_THAT(PlayerMessages(), ElementsAre(std::pair(2, 2))) << "only the sender is told about a rejected input";

    Step();
    EXPECT_THAT(world.session.players, IsEmpty());
}

TEST_F(StatePush, EmojiIsShownEvenIfItsTickHasPassed) {
    for (const char* emoji : {"smile", "tears"}) {
        Approve<EmojiKind>({88, 1, emoji});
        Step();
        EXPECT_EQ(world.player1->eCSEmoji().EmojiId, emoji);
    }
}

TEST_F(StatePush, LatestRequestDecidesWhetherPredictionsAreDiscarded) {
    SchedulePlayerStateChange(world.contexts.remoteState(), 1, 2, true);
    SchedulePlayerStateChange(world.contexts.remoteState(), 2, 2, true);
    SchedulePlayerStateChange(world.contexts.remoteState(), 1, 2, false);
    Step();
    ASSERT_EQ(world.session.players.size(), 2u);
    EXPECT_EQ(world.session.players[0].data[0], 0);
    EXPECT_EQ(world.session.players[1].data[0], 1);
}

TEST_F(StatePush, BallStateIsSentAsItWasWhenTheRacketHit) {
    world.ball->AddECSStrokeCollision({.PlayerId = 1, .SwipeNormalizedSpeed = 0.5f});
    ballWatcher.Execute();
    Platform::NetworkWriter then;
    EntityNetworkSerializer::Serialize(*world.ball, then);
    // Send the state twice, because the second request reuses the first one's buffer.
    for (int i = 0; i < 2; ++i) {
        world.ball->eCSClock().Tick = 95;
        Step();
        EXPECT_THAT(BallRecipients(), ElementsAre(1, 2, 7));
        for (const RecordingSession::State& state : world.session.balls) {
            EXPECT_THAT(state.data, testing::ElementsAreArray(then.Bytes()));
        }
        world.ball->eCSClock().Tick = 90;
        ballWatcher.Execute();
    }
    Step();
    world.session.OnSpectatorLeftHandler(7);
    ballWatcher.Execute();
    Step();
    EXPECT_THAT(BallRecipients(), ElementsAre(1, 2));
}

TEST_F(StatePush, ReconnectedClientGetsWholeState) {
    world.session.OnResyncHandler(2);
    EXPECT_THAT(PlayerMessages(), ElementsAre(std::pair(1, 2), std::pair(2, 2)));
    EXPECT_EQ(world.session.players[0].data[0], 1) << "the client must discard its predictions";

    InputEntity* request = world.contexts.input().CreateEntity();
    request->AddECSPreResyncInput(2);
    request->setECSApproved(true);
    world.gameState->eCSClock().Tick = 101;
    Step();
    ASSERT_EQ(world.session.gameStates.size(), 2u);
    EXPECT_EQ(world.session.gameStates[0].first, 2);
    EXPECT_EQ(world.session.gameStates[0].second.SimulationTick, 100) << "state at the time of the reconnection";
    EXPECT_EQ(world.session.gameStates[1].second.SimulationTick, 101) << "state after the step";
}

TEST_F(StatePush, EveryoneIsSentChangesOfTheGameState) {
    Step();
    world.gameState->AddECSPoint(Team::A);
    Step();
    EXPECT_THAT(world.session.gameStates, IsEmpty()) << "a point is only sent with the following intermission";

    world.gameState->setECSIntermission(true);
    world.gameState->AddECSServe({.ServerId = 1, .TicksDuration = 200});
    world.gameState->RemoveECSServe();
    Step();
    ASSERT_EQ(world.session.gameStates.size(), 3u) << "one record for each recipient";
    const ECSGameStateRemoteStateComponent& record = world.session.gameStates[0].second;
    EXPECT_TRUE(record.Intermission);
    EXPECT_EQ(record.ScoringTeam, Team::A);
    EXPECT_EQ(record.ScoreTeamB, 2);
    EXPECT_EQ(record.ServerId, -1);
    EXPECT_FALSE(record.Serve);
}

TEST_F(StatePush, PlayerCountsAsLaggingUntilTwoResponsesArriveInTime) {
    GameConfig config = MakeTestConfig();
    SetParameter(config.Parameters, "latencyTolerance", 1.0f);
    ECSLatencyCheckSystem check(world.session, world.contexts.game(), world.contexts.timeout(), world.contexts.input(),
                                config);
    TimeoutEntity* wait = world.contexts.timeout().CreateEntity();
    wait->AddECSReceivePositionTimeout({.Team = Team::B});
    const auto levels = [&](int32_t ticksLeft, bool answers) {
        world.session.latencies.clear();
        wait->ReplaceECSFixedTimer(ticksLeft);
        if (answers) Approve<ReceiveBallKind>({90, 2, 0});
        check.Execute();
        for (InputEntity* entity : world.contexts.input().GetEntities()) entity->Destroy();
        std::string text;
        for (const Server::LatencyLevelMessage& message : world.session.latencies) {
            text += message.Latency == Server::LatencyLevel::HighLatency ? "high " : "low ";
            text += std::to_string(message.LaggedPlayerId);
        }
        return text;
    };
    EXPECT_EQ(levels(11, false), "");
    EXPECT_EQ(levels(10, false), "high 2");
    EXPECT_EQ(levels(9, true), "") << "this answer is too late to count";
    EXPECT_EQ(levels(11, true), "");
    EXPECT_EQ(levels(11, true), "low 2");
    EXPECT_EQ(levels(11, true), "");
    EXPECT_EQ(levels(5, false), "high 2");
}

TEST_F(StatePush, DeveloperOverridesApplyWhenGameStarts) {
    std::string applied;
    ECSServerCheatsHandlerSystem cheats(world.contexts.game(), world.contexts.gameState(), world.session,
                                        [&](GameEntity& player, const std::string& stats) {
                                            applied += std::to_string(player.eCSPlayer().Id) + stats;
                                        });
    world.session.statsOverride = {{2, "{}"}, {9, "{}"}};
    cheats.Execute();
    world.gameState->setECSStartGame(true);
    cheats.Execute();
    EXPECT_EQ(applied, "2{}");

    world.session.OnCheatHandicapReachHandler(1);
    EXPECT_TRUE(world.player1->isECSHandicappedReach());
    EXPECT_FALSE(world.player2->isECSHandicappedReach());
    world.session.OnCustomSlowdownFactor(2.0f);
    world.session.OnCustomSlowdownFactor(0.0f);
    world.session.OnCustomSlowdownFactor(-1.0f);
    EXPECT_EQ(world.contexts.game().eCSTimeScale().Factor, 0.5f);
}

}  // namespace
