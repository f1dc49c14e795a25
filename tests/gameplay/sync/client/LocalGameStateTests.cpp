#include "gameplay/sync/client/LocalGameStateSystems.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/tuning/GameplayParametersManager.h"
#include "gameplay/sync/client/ECSGameStateClientSystem.h"
#include "gameplay/sync/server/StatePushSystems.h"
#include "tests/gameplay/FakeClient.h"
#include "tests/gameplay/Rules.h"
#include "tests/gameplay/simulation/FlightFixture.h"

using namespace Gameplay;

namespace {

struct LocalGameState : testing::Test {
    ECSTennisContexts contexts{1.0f};
    FakeClient client;
    std::unique_ptr<MatchAssets> assets = GameplayParametersManager().CreateMatchAssets();
    ECSRules rules = OneServes(assets->SinglesCourtProperties);
    GameStateEntity* synced = contexts.gameState().CreateEntity();
    GameStateEntity* local = contexts.gameState().CreateEntity();
    Feature step;

    LocalGameState() {
        synced->setECSGameState(true);
        synced->AddECSClock(0);
        synced->AddECSScore({});
        synced->AddECSRallyCounter(0);
        synced->AddECSRules(&rules);
        local->setECSLocalGameState(true);
        step.Add<ECSGameStateClientSystem>(client, contexts.gameState(), contexts.remoteState());
        step.Add<ECSClientGameStateSystems>(contexts);
        step.Add<ECSStateCleanupSystem>(contexts.remoteState());
    }

    // Returns the phase of the match and the umpire's current calls as text. Sounds and visuals depend on these values.
    std::string Shown(const GameStateEntity& entity) {
        std::string text;
        if (entity.hasECSServe()) text += "serve ";
        if (entity.hasECSPoint()) text += entity.eCSPoint().ScoringTeam == Team::A ? "point A " : "point B ";
        if (entity.isECSFault()) text += "fault ";
        if (entity.isECSLet()) text += "let ";
        if (entity.isECSIntermission()) text += "intermission ";
        if (entity.hasECSRetryServe()) text += entity.eCSRetryServe().IsLet ? "retry after let " : "retry ";
        if (entity.hasECSEndGame()) text += "end ";
        return text;
    }
};

TEST_F(LocalGameState, RecordsAreAppliedOnePerStepInOrder) {
    client.Receive(ECSGameStateRemoteStateComponent{
        .SimulationTick = 120, .Let = true, .Rally = 4, .RetryServe = true, .ServingTimesTried = 0});
    client.Receive(
        ECSGameStateRemoteStateComponent{.SimulationTick = 118, .Serve = true, .ServeServerId = 2, .ScoreTeamA = 1});
    step.Execute();
    EXPECT_EQ(synced->eCSClock().Tick, 118);
    EXPECT_EQ(synced->eCSServe().ServerId, 2);
    EXPECT_EQ(synced->eCSScore().ScoreTeamA, 1);
    EXPECT_TRUE(synced->isECSUpdateScore());
    EXPECT_EQ(Shown(*local), "serve ");
    step.Execute();
    EXPECT_EQ(synced->eCSRallyCounter().Rally, 4);
    EXPECT_EQ(Shown(*synced), "retry after let ");
    EXPECT_EQ(Shown(*local), "retry after let ");
    step.Execute();
    EXPECT_EQ(contexts.remoteState().Count(), 0u);

    client.Receive(ECSGameStateRemoteStateComponent{.SimulationTick = 130,
                                                    .Point = true,
                                                    .ScoringTeam = Team::B,
                                                    .GameEnded = true,
                                                    .WinnerTeam = Team::B,
                                                    .ForfeitIds = {1}});
    step.Execute();
    EXPECT_EQ(Shown(*local), "point B end ");
    EXPECT_EQ(synced->eCSEndGame().Forfeiters, std::vector<int32_t>{1});
}

// As soon as players can see that a point or a fault is decided, the client must announce it, without waiting for the
// match server.
TEST_F(LocalGameState, PointsAndFaultsAreCalledBeforeTheServerDecides) {
    GameEntity* me = contexts.game().CreateEntity();
    me->AddECSPlayer({.Id = 1});
    me->AddECSTeam(Team::A);
    me->AddECSPosition({0, 0, -11});
    me->setECSLocalPlayer(true);
    GameEntity* opponent = contexts.game().CreateEntity();
    opponent->AddECSPlayer({.Id = 2});
    opponent->AddECSTeam(Team::B);
    opponent->AddECSPosition({0, 0, 11});

    const ECSFlightStateComponent drive = Drive({0, 1, 11}, {0, 0, -9}, 1.0f);
    const float second = drive.Trajectory().TimeTillNthBounce(2);
    struct Case {
        const char* what;
        bool valid;
        float time;
        const char* call;
        std::function<void(GameEntity& me, GameEntity& opponent, GameEntity& ball)> change;
    };
    const auto asItIs = [](GameEntity&, GameEntity&, GameEntity&) {};
    const auto ready = [](GameEntity& me, GameEntity&, GameEntity&) {
        me.AddECSStrokeContact({.TicksFromInitialPosition = 10, .StrokeTick = 10});
    };
    const Case cases[] = {
        {"in the air in front of me", true, 0.5f, "", asItIs},
        {"in the air behind me", true, 0.5f, "point B ",
         [](GameEntity& me, GameEntity&, GameEntity&) { me.eCSPosition().Position.z = 8; }},
        {"bounced, and I can't reach it", true, 1.1f, "point B ", asItIs},
        {"bounced, and I'm about to strike it", true, 1.1f, "", ready},
        {"I missed it", true, 1.1f, "point B ",
         [&](GameEntity& me, GameEntity& opponent, GameEntity& ball) {
             ready(me, opponent, ball);
             me.setECSMissedStroke(true);
         }},
        {"bounced twice", true, second + 0.1f, "point B ", ready},
        {"bounced close to a line", true, second + 0.1f, "",
         [](GameEntity&, GameEntity&, GameEntity& ball) { ball.setECSCloseToLine(true); }},
        {"going out, but still in the air", false, 0.9f, "", asItIs},
        {"bounced outside", false, 1.1f, "point A ", ready},
        {"first serve bounced outside", false, 1.1f, "fault ",
         [](GameEntity&, GameEntity& opponent, GameEntity&) { opponent.AddECSServer(0); }},
        {"second serve bounced outside", false, 1.1f, "point A ",
         [](GameEntity&, GameEntity& opponent, GameEntity&) { opponent.AddECSServer(1); }},
        {"my own shot bounced outside", false, 1.1f, "point B ",
         [](GameEntity& me, GameEntity&, GameEntity& ball) {
             me.RemoveECSReceiver();
             ball.ReplaceECSOwner(1);
         }},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.what);
        GameEntity* ball = contexts.game().CreateEntity();
        ball->AddECSBall({});
        ball->AddECSOwner(2);
        ball->AddECSExpectedReceiver(1);
        ball->AddECSWarpedParametricTime({.ParametricTime = test.time});
        ball->setECSValidTrajectory(test.valid);
        auto* flight = static_cast<ECSFlightStateComponent*>(ball->MakeComponent(GameComponentsLookup::ECSFlightState));
        *flight = drive;
        ball->AddComponent(GameComponentsLookup::ECSFlightState, flight);
        me->ReplaceECSReceiver(0);
        test.change(*me, *opponent, *ball);
        step.Execute();
        step.Execute();
        EXPECT_EQ(Shown(*local), test.call);

        client.Receive(ECSGameStateRemoteStateComponent{.SimulationTick = 1});
        ball->Destroy();
        step.Execute();
        EXPECT_EQ(Shown(*local), "") << "the server's record overrides the client's call";
        if (me->hasECSStrokeContact()) me->RemoveECSStrokeContact();
        me->setECSMissedStroke(false);
        me->eCSPosition().Position.z = -11;
        if (opponent->hasECSServer()) opponent->RemoveECSServer();
    }
}

// In a replay, the client doesn't know who will strike the ball next. Somebody might still strike a ball that is flying
// out, so the client must wait until the ball lands before it announces the point or the fault.
TEST_F(LocalGameState, ReplayCallsBadShotsWhenTheyBounce) {
    for (const int id : {1, 2}) {
        GameEntity* player = contexts.game().CreateEntity();
        player->AddECSPlayer({.Id = id});
        player->AddECSTeam(id == 1 ? Team::A : Team::B);
    }
    GameEntity& striker = *contexts.game().GetEntitiesWithECSPlayer(2).SingleEntity();
    const ECSFlightStateComponent drive = Drive({0, 1, 11}, {0, 0, -14}, 1.0f);
    struct Case {
        const char* what;
        bool isReplay;
        float seenBefore, seenNow;
        const char* call;
        std::function<void(GameEntity& ball)> change = [](GameEntity&) {};
    };
    const Case cases[] = {
        {"about to land", true, 0.9f, 0.95f, ""},
        {"lands", true, 0.97f, 1.02f, "point A "},
        {"a first serve lands", true, 0.97f, 1.02f, "fault ", [&](GameEntity&) { striker.AddECSServer(0); }},
        {"lands within", true, 0.97f, 1.02f, "", [](GameEntity& ball) { ball.setECSValidTrajectory(true); }},
        {"lands close to a line", true, 0.97f, 1.02f, "", [](GameEntity& ball) { ball.setECSCloseToLine(true); }},
        {"was just struck, but is still drawn at its old position", true, 0.97f, 1.02f, "",
         [](GameEntity& ball) { ball.AddECSStrokeCollision({.PlayerId = 2}); }},
        {"has already landed before this frame", true, 1.02f, 1.07f, ""},
        {"not in a replay", false, 0.97f, 1.02f, ""},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.what);
        synced->setECSReplay(test.isReplay);
        GameEntity* ball = contexts.game().CreateEntity();
        ball->AddECSBall({});
        ball->AddECSOwner(2);
        ball->AddECSWarpedParametricTime({.LastFrameParametricTime = test.seenBefore, .ParametricTime = test.seenNow});
        auto* flight = static_cast<ECSFlightStateComponent*>(ball->MakeComponent(GameComponentsLookup::ECSFlightState));
        *flight = drive;
        ball->AddComponent(GameComponentsLookup::ECSFlightState, flight);
        test.change(*ball);
        step.Execute();
        EXPECT_EQ(Shown(*local), test.call);

        client.Receive(ECSGameStateRemoteStateComponent{.SimulationTick = 1});
        ball->Destroy();
        step.Execute();
        if (striker.hasECSServer()) striker.RemoveECSServer();
    }
}

}  // namespace
