// What players do with their feet between two balls.

#include <gtest/gtest.h>

#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/receive/WaitStrategy.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "gameplay/simulation/walking/ECSAutomaticWalkSystems.h"
#include "gameplay/simulation/walking/ECSPlayerEndMatchMovementSystem.h"
#include "gameplay/simulation/walking/ECSRecoverSystems.h"
#include "platform/data/JsonRecord.h"
#include "tests/gameplay/simulation/FlightFixture.h"
#include "tests/gameplay/simulation/PlayerFixture.h"

using namespace Gameplay;
using Platform::Vector3;

namespace {

TEST(WaitPosition, LinesUpWithTheExpectedStroke) {
    using namespace WaitStrategy;
    EXPECT_NEAR(EstimateWaitPosition({1, 0, 11}, {3, 0, -9}, 2), -27.0f / 11.0f, 1e-5f);
    EXPECT_EQ(CalculateWaitPositionClamped({1, 0, 11}, {3, 0, -9}, 2, 2), Vector3(-2, 0, 11));
    EXPECT_EQ(CalculateWaitPositionClamped({1, 0, 11}, {-3, 0, -9}, 2, 2), Vector3(2, 0, 11));
    EXPECT_NEAR(EstimateWaitPosition({1, 0, -11}, {3, 0, 0}, 2), 3.0f * -9.0f / 2.0f, 1e-5f);
}

class Walking : public testing::Test, protected PlayerFixture {
protected:
    Walking() {
        Platform::Json::ReadInto(
            Platform::Json::ParseDataFile(
                R"({"automaticMovementSpeedModifier": 0.4, "automaticMovementOffset": 2, "automaticMovementClampValue": 2})"),
            config.Parameters);
        Platform::Json::ReadInto(Platform::Json::ParseDataFile(R"({"staminaSpeedRelaxedK": 0.5})"),
                                 config.StaminaParameters);
    }
    // The player swings from tick 95 to 105 and strikes at 100.
    void Strike(const ECSFlightStateComponent& shot, bool valid) {
        player->AddECSStroking(1, 95, 10, 100, StrokeType::Forehand, {}, {}, {}, 0.5f, 1.0f);
        ball->AddECSBall(1, 0, 0);
        ball->AddECSStrokeCollision(1, 1, 0.5f);
        ball->ReplaceECSFlightState({}, {}, {}, {}, 0, 0, {}, {}, {}, {});
        ball->eCSFlightState() = shot;
        ball->setECSValidTrajectory(valid);
    }

    GameEntity* player = AddPlayer(1, Team::B, {1, 0, 11});
    GameEntity* ball = world.game().CreateEntity();
    GameConfig config;
};

TEST_F(Walking, BeginsWhenTheSwingIsOver) {
    ECSAutomaticWalkSystems walks(config, world);
    Strike(Drive({1, 1, 11}, {3, 0, -9}, 1.2f), true);
    walks.Execute();
    player->eCSClock().Tick = 104;
    walks.Execute();
    EXPECT_FALSE(player->hasECSMovement());
    player->eCSClock().Tick = 105;
    walks.Execute();
    EXPECT_NEAR(player->eCSMovement().TargetPosition.x, -2, 1e-5f);
    EXPECT_EQ(player->eCSMovement().Speed, 2.0f);
    EXPECT_EQ(player->eCSStaminaSpeed().Value, 1.0f);
    EXPECT_TRUE(player->isECSJogging());
}

TEST_F(Walking, IsShortAfterAShotThatGoesOut) {
    ECSAutomaticWalkSystems walks(config, world);
    Strike(Drive({1, 1, 11}, {3, 0, -14}, 1.2f), false);
    walks.Execute();
    // 0.95 s are left between the end of the swing and the bounce.
    EXPECT_NEAR(player->eCSPendingAutomaticWalk().WalkPosition.x, 1.0f - 1.9f, 1e-4f);
}

TEST_F(Walking, AStrokeGoesOnTheWayThatThePlayerCame) {
    ECSRecoverSystems recover(config, world);
    GameStateEntity* area = world.gameState().CreateEntity();
    area->AddECSWalkArea(1);
    area->AddECSRect({-5, 0.5f, 10, 16});
    player->AddECSStrokeContact(20, 120, {4, 1, 11}, {}, {}, false);
    player->AddECSBallReception({1, 0, 11});
    world.input().CreateEntity()->AddECSReceiveBallInput(100, 1, 1);
    recover.Execute();
    EXPECT_EQ(player->eCSRecoverMovement().Direction, Vector3(1, 0, 0)) << "he need not run, and turns to the ball";

    world.input().Reset();
    world.input().CreateEntity()->AddECSStrokeInput(120, 1, 1, {}, {}, 0, {}, 0, 0);
    player->AddECSStroking(1, 120, 10, 125, StrokeType::Forehand, {}, {}, {}, 0.5f, 1.0f);
    player->AddECSMovement({}, 0, {}, 5);
    recover.Execute();
    EXPECT_FALSE(player->hasECSMovement()) << "this swing does not drift";
    EXPECT_FALSE(player->hasECSRecoverMovement());
}

TEST_F(Walking, EndsWithTheMatch) {
    ECSPlayerEndMatchMovementSystem end(world.game(), world.gameState());
    player->AddECSMovement({}, 0, {}, 5);
    GameStateEntity* match = world.gameState().CreateEntity();
    match->setECSGameState(true);
    end.Execute();
    EXPECT_TRUE(player->hasECSMovement());
    match->AddECSEndGame(Team::A, {});
    end.Execute();
    EXPECT_FALSE(player->hasECSMovement());
}

}  // namespace
