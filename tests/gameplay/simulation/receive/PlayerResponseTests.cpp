// Tests when a receiver starts to run, and where to.

#include <gtest/gtest.h>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/receive/ECSPlayerLetResponseSystem.h"
#include "gameplay/simulation/receive/ECSPlayerResponseSystem.h"
#include "gameplay/simulation/receive/ECSTimeToOpponentStrikeInputCreatorSystem.h"
#include "gameplay/simulation/receive/UnreachableBallReception.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "tests/gameplay/Tune.h"
#include "tests/gameplay/simulation/FlightFixture.h"
#include "tests/gameplay/simulation/PlayerFixture.h"

using namespace Gameplay;
using Platform::Vector3;

namespace {

class PlayerResponse : public testing::Test, protected PlayerFixture {
protected:
    PlayerResponse() { Tune(config.StaminaParameters, R"({"staminaSpeedReceiveK": 0.5})"); }
    GameEntity* player = AddPlayer(1, Team::A, {0, 0, -10});
    GameConfig config;
    ECSPlayerResponseSystem responses{world.game(), config};
    ECSPlayerLetResponseSystem letResponses{world.game()};
};

TEST_F(PlayerResponse, PlayerMayStartRunningBetweenTwoSteps) {
    player->AddECSResponseTime({.InitialDuration = 0.12f, .TimeLeft = 0.12f});
    player->AddECSBallReception({4, 0, -10});
    for (int tick = 0; tick < 3; ++tick) {
        responses.Execute();
        ASSERT_FALSE(player->hasECSMovement()) << tick;
    }
    responses.Execute();
    const ECSMovementComponent& run = player->eCSMovement();
    EXPECT_NEAR(run.ParametricTime, 0.03f, 1e-6f);
    EXPECT_NEAR(run.ParametricInitialPosition.x, 0.15f, 1e-5f);
    EXPECT_EQ(run.TargetPosition, Vector3(4, 0, -10));
    EXPECT_EQ(run.Speed, 5.0f);
    EXPECT_FALSE(player->hasECSResponseTime());
    EXPECT_FALSE(player->hasECSBallReception());
    EXPECT_EQ(player->eCSStaminaSpeed().Value, 2.5f);
}

TEST_F(PlayerResponse, StaminaCostDependsOnTheNeededSpeed) {
    GameEntity* ball = world.game().CreateEntity();
    ball->AddECSBall({.Id = 1});
    ball->AddECSStrokeContact({.TicksFromInitialPosition = 20, .StrokeTick = 120});
    struct Case {
        const char* what;
        float distance, effort;
    };
    for (const Case& run : {Case{"slow run", 2, 2}, Case{"run at full speed", 8, 5}, Case{"already there", 0, 5}}) {
        SCOPED_TRACE(run.what);
        player->ReplaceECSPosition({0, 0, -10});
        player->ReplaceECSResponseTime({});
        player->ReplaceECSBallReception({run.distance, 0, -10});
        responses.Execute();
        EXPECT_NEAR(player->eCSStaminaSpeed().Value, run.effort * 0.5f, 1e-5f);
    }
}

TEST_F(PlayerResponse, PlayerTurnsAfterReactingToALet) {
    player->AddECSMovement({.ParametricInitialPosition = {0, 0, -10}, .TargetPosition = {4, 0, -10}, .Speed = 5.0f});
    player->AddECSLetReception({.TimeLeft = 0.07f, .Position = {0, 0, -6}});
    letResponses.Execute();
    EXPECT_EQ(player->eCSMovement().TargetPosition, Vector3(4, 0, -10));
    player->eCSPosition().Position = {0.25f, 0, -10};
    letResponses.Execute();
    const ECSMovementComponent& run = player->eCSMovement();
    EXPECT_EQ(run.TargetPosition, Vector3(0, 0, -6));
    EXPECT_NEAR(run.ParametricTime, 0.03f, 1e-6f);
    EXPECT_NEAR(run.ParametricInitialPosition.x, 0.1f, 0.01f) << "the player turns where they noticed the let";
    EXPECT_FALSE(player->hasECSLetReception());

    // If the player notices the let before reacting to the stroke, only the place that they will run to changes.
    player->AddECSResponseTime({.InitialDuration = 0.2f, .TimeLeft = 0.2f});
    player->AddECSBallReception({4, 0, -10});
    player->AddECSLetReception({.TimeLeft = 0.05f, .Position = {0, 0, -6}});
    letResponses.Execute();
    EXPECT_EQ(player->eCSBallReception().Position, Vector3(0, 0, -6));
    EXPECT_FALSE(player->hasECSLetReception());
}

TEST_F(PlayerResponse, PlayerRunsTowardsAnUnreachableBall) {
    using namespace UnreachableBallReception;
    const ECSFlightStateComponent wide = Drive({0, 1, 11}, {4, 0, -8}, 1.0f);
    const NewTennisBallTrajectory& flight = wide.Trajectory();
    EXPECT_EQ(GetUnreachableBallReception(1, *player, flight, {8, 0, -10}), Vector3(4, 0, -10)) << "0.8 s at 5 m/s";
    EXPECT_EQ(GetUnreachableBallReception(1, *player, flight, {2, 0, -10}), Vector3(2, 0, -10));
    EXPECT_EQ(GetUnreachableBallReception(1, *player, flight, {0, 0, -10}), Vector3(0, 0, -10))
        << "the player is already there";

    EXPECT_FALSE(IsFlyBy(*player, flight));
    EXPECT_TRUE(IsFlyBy(*player, Drive({0, 2.5f, 5}, {0, 0, -12}, 0.4f).Trajectory()));

    // At first, the player runs to where the ball would have arrived if it hadn't touched the net. After half a second,
    // they turn towards the place where it really arrives.
    const Vector3 turned = GetLetReceivePositionUntilBounce(1, *player, flight, {1.5f, 0, -2}, {8, 0, -10}, 0.5f);
    EXPECT_NEAR(turned.x, 1.5f, 1e-5f);
    EXPECT_NEAR(turned.z, -7.5f, 1e-4f);
}

TEST_F(PlayerResponse, StrikerReportsTimeToOpponentsStrokeOnce) {
    AddPlayer(2, Team::B, {0, 0, 10});
    player->setECSStroker(true);
    player->setECSLocalPlayer(true);
    GameEntity* ball = world.game().CreateEntity();
    ball->AddECSBall({.Id = 1});
    ball->ReplaceECSFlightState({}, {}, {}, {}, 0, 0, {}, {}, {}, {});
    ball->eCSFlightState() = Drive({0, 1, -10}, {0, 0, 8}, 1.2f);
    ECSTimeToOpponentStrikeInputCreatorSystem creator(world.game(), world.input());
    creator.Execute();
    EXPECT_EQ(world.input().Count(), 0u) << "nothing to report before the stroke";

    ball->AddECSStrokeCollisionHolder({.PlayerId = 1, .BallId = 1});
    creator.Execute();
    const auto told = world.input().GetEntitiesWithECSTimeToOpponentStrikeInput(1).GetEntities();
    ASSERT_EQ(told.Size(), 1u);
    const float time = told[0]->eCSTimeToOpponentStrikeInput().Value;
    EXPECT_NEAR(ball->eCSFlightState().Trajectory().PositionAtTime(time).z, 10, 0.02f);

    player->AddECSTimeToOpponentStrike(time);
    creator.Execute();
    EXPECT_EQ(world.input().Count(), 1u);
}

}  // namespace
