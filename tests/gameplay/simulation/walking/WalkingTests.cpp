// Tests how players walk between two strokes.

#include <gtest/gtest.h>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/receive/WaitStrategy.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "gameplay/simulation/walking/ECSAutomaticWalkSystems.h"
#include "gameplay/simulation/walking/ECSPlayerEndMatchMovementSystem.h"
#include "gameplay/simulation/walking/ECSRecoverSystems.h"
#include "tests/gameplay/Tune.h"
#include "tests/gameplay/simulation/FlightFixture.h"
#include "tests/gameplay/simulation/PlayerFixture.h"

using namespace Gameplay;
using Platform::Vector3;

namespace {

TEST(WaitPosition, PlayerWaitsInLineWithTheExpectedStroke) {
    using namespace WaitStrategy;
    // The line runs from a point 2 behind the target through the middle of the net to a point 2 in
    // front of the player: 3 * -(11 - 2) / (9 + 2) = -27 / 11. The player's own x doesn't count.
    EXPECT_NEAR(EstimateWaitPosition({1, 0, 11}, {3, 0, -9}, 2), -27.0f / 11.0f, 1e-5f);
    // The last argument limits x to the range from -2 to 2, so -2.45 becomes -2. The player's z is
    // kept.
    EXPECT_EQ(CalculateWaitPositionClamped({1, 0, 11}, {3, 0, -9}, 2, 2), Vector3(-2, 0, 11));
    EXPECT_EQ(CalculateWaitPositionClamped({1, 0, 11}, {-3, 0, -9}, 2, 2), Vector3(2, 0, 11));
    // For a target right at the net, the offset keeps the divisor at 2 instead of 0.
    EXPECT_NEAR(EstimateWaitPosition({1, 0, -11}, {3, 0, 0}, 2), 3.0f * -9.0f / 2.0f, 1e-5f);
}

class Walking : public testing::Test, protected PlayerFixture {
protected:
    Walking() {
        // The player runs at speed 5, so an automatic walk has speed 5 * 0.4 = 2 and a stamina
        // speed of 2 * 0.5 = 1.
        Tune(
            config.Parameters,
            R"({"automaticMovementSpeedModifier": 0.4, "automaticMovementOffset": 2, "automaticMovementClampValue": 2})");
        Tune(config.StaminaParameters, R"({"staminaSpeedRelaxedK": 0.5})");
    }
    // Makes the player strike the ball at tick 100. The swing takes from tick 95 to tick 105.
    void Strike(const ECSFlightStateComponent& shot, bool valid) {
        player->AddECSStroking({.OwnerId = 1,
                                .StartTick = 95,
                                .TicksDuration = 10,
                                .CollisionTick = 100,
                                .StrokeType = StrokeType::Forehand,
                                .SwipeNormalizedSpeed = 0.5f,
                                .AnimationSpeedMultiplier = 1.0f});
        ball->AddECSBall({.Id = 1});
        ball->AddECSStrokeCollision({.PlayerId = 1, .BallId = 1, .SwipeNormalizedSpeed = 0.5f});
        ball->ReplaceECSFlightState({}, {}, {}, {}, 0, 0, {}, {}, {}, {});
        ball->eCSFlightState() = shot;
        ball->setECSValidTrajectory(valid);
    }

    GameEntity* player = AddPlayer(1, Team::B, {1, 0, 11});
    GameEntity* ball = world.game().CreateEntity();
    GameConfig config;
};

TEST_F(Walking, WalkStartsWhenTheSwingIsOver) {
    ECSAutomaticWalkSystems walks(config, world);
    Strike(Drive({1, 1, 11}, {3, 0, -9}, 1.2f), true);
    // This step handles the collision at tick 100. The walk is planned now but must wait for the
    // end of the swing at tick 95 + 10 = 105.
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

TEST_F(Walking, WalkIsShortAfterAShotThatGoesOut) {
    ECSAutomaticWalkSystems walks(config, world);
    // The ball bounces 1.2 s after the stroke, and the swing goes on for 5 ticks, or 0.25 s. At
    // speed 2 the player gets 1.9 far in the remaining time. The full walk would end at x = -3 * 9
    // / 16, or about -1.69.
    Strike(Drive({1, 1, 11}, {3, 0, -14}, 1.2f), false);
    walks.Execute();
    // The player has only 0.95 s to walk: from the end of the swing until the ball bounces.
    EXPECT_NEAR(player->eCSPendingAutomaticWalk().WalkPosition.x, 1.0f - 1.9f, 1e-4f);
}

TEST_F(Walking, SwingContinuesInTheRunningDirection) {
    Tune(config.AnimationMetadata, R"({
        "prepares": [{"name": "Prepare", "prepareDuration": 0.5}],
        "prepareStates": [{"name": "Prepare", "animationName": "Prepare"}],
        "swings": [{"name": "Drive", "strokeAnimationDuration": 0.5, "strokeContactTime": 0.1,
                    "rootMotion": [[0, 0], [0.5, 50]]},
                   {"name": "Block", "strokeAnimationDuration": 0.5, "strokeContactTime": 0.1, "rootMotion": []}],
        "swingStates": [{"name": "Swing_Forehand", "animationName": "Drive"},
                        {"name": "Swing_Backhand", "animationName": "Block"}]})");
    config.AnimationMetadata.OnLoaded();
    GameStateEntity* area = world.gameState().CreateEntity();
    area->AddECSWalkArea(1);
    area->AddECSRect({-5, 0.5f, 10, 16});
    ECSRecoverSystems recover(config, world);
    // Plays a reception and the stroke that follows. The receive input makes the systems remember
    // the direction from the player to the reception, and the stroke input turns it into a
    // movement. The inputs are cleared in between so that the first one isn't handled twice.
    // Nothing here moves the player, so the target is measured from the position that the test has
    // set.
    const auto receiveAndStrike = [&](Vector3 reception, StrokeType type) {
        player->ReplaceECSStrokeContact({.TicksFromInitialPosition = 20, .StrokeTick = 120, .StrokePoint = {4, 1, 11}});
        player->ReplaceECSBallReception(reception);
        world.input().CreateEntity()->AddECSReceiveBallInput({.SimulationTick = 100, .OwnerId = 1, .BallId = 1});
        recover.Execute();
        world.input().Reset();
        // The player is still running when the swing starts. So the last case below shows that a
        // swing without root motion stops them.
        player->ReplaceECSMovement({.Speed = 5});
        player->ReplaceECSStroking({.OwnerId = 1,
                                    .StartTick = 120,
                                    .TicksDuration = 10,
                                    .CollisionTick = 125,
                                    .StrokeType = type,
                                    .SwipeNormalizedSpeed = 0.5f,
                                    .AnimationSpeedMultiplier = 1.0f});
        world.input().CreateEntity()->AddECSStrokeInput({.SimulationTick = 120, .OwnerId = 1, .BallId = 1});
        recover.Execute();
        world.input().Reset();
        EXPECT_FALSE(player->hasECSRecoverMovement());
    };

    // The run leads from z = 11 towards z = 8. The swing's root motion of 50 moves the player by
    // 0.5 in that direction.
    receiveAndStrike({1, 0, 8}, StrokeType::Forehand);
    EXPECT_EQ(player->eCSMovement().TargetPosition, Vector3(1, 0, 10.5f));
    // The player is already at the reception and has no running direction, so the stroke point at
    // x = 4 decides.
    receiveAndStrike({1, 0, 11}, StrokeType::Forehand);
    EXPECT_EQ(player->eCSMovement().TargetPosition, Vector3(1.5f, 0, 11)) << "a standing player moves towards the ball";
    player->eCSPosition().Position = {4.75f, 0, 11};
    // 4.75 + 0.5 = 5.25 lies outside the walk area, which ends at x = -5 + 10 = 5.
    receiveAndStrike({4.9f, 0, 11}, StrokeType::Forehand);
    EXPECT_EQ(player->eCSMovement().TargetPosition, Vector3(5, 0, 11)) << "the player must stay in their walk area";
    receiveAndStrike({1, 0, 8}, StrokeType::Backhand);
    EXPECT_FALSE(player->hasECSMovement()) << "this swing has no movement";
}

TEST_F(Walking, WalkEndsWithTheMatch) {
    ECSPlayerEndMatchMovementSystem end(world.game(), world.gameState());
    player->AddECSMovement({.Speed = 5});
    GameStateEntity* match = world.gameState().CreateEntity();
    match->setECSGameState(true);
    // The game state exists but has no EndGame yet, so the player may go on walking.
    end.Execute();
    EXPECT_TRUE(player->hasECSMovement());
    match->AddECSEndGame({.Winner = Team::A});
    end.Execute();
    EXPECT_FALSE(player->hasECSMovement());
}

}  // namespace
