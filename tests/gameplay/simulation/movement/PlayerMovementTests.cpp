// Tests how players run to the positions that their inputs choose.

#include <gtest/gtest.h>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/movement/ECSMoveSystem.h"
#include "gameplay/simulation/movement/ECSPlayerMovementSystem.h"
#include "gameplay/simulation/movement/ECSPlayerParametricTimeSystem.h"
#include "gameplay/simulation/movement/ECSPlayerSpeedUpdateSystem.h"
#include "gameplay/simulation/movement/LockedMovementTimeoutSystems.h"
#include "gameplay/simulation/stroking/ECSPlayerRolesChangeSystem.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "tests/gameplay/simulation/FlightFixture.h"
#include "tests/gameplay/simulation/PlayerFixture.h"

using namespace Gameplay;
using Platform::Vector3;

namespace {

class PlayerMovement : public testing::Test, protected PlayerFixture {
protected:
    PlayerMovement() : player(AddPlayer(1, Team::A, {0, 0, -10})) {
        systems.Add<ECSMoveSystem>(world.input(), world.game(), world.gameState());
        systems.Add<ECSPlayerSpeedUpdateSystem>(world.game());
        systems.Add<ECSPlayerParametricTimeSystem>(world.game());
        systems.Add<ECSPlayerMovementSystem>(world.game());
    }
    void Order(Vector3 target, int32_t tick = 100) {
        world.input().CreateEntity()->AddECSMoveInput({.SimulationTick = tick, .OwnerId = 1, .Position = target});
    }
    int StepsUntilArrival() {
        for (int steps = 1; steps < 1000; ++steps) {
            systems.Execute();
            world.input().Reset();
            if (!player->hasECSMovement()) return steps;
        }
        return -1;
    }
    Vector3 Position() const { return player->eCSPosition().Position; }

    GameEntity* player;
    Feature systems;
};

TEST_F(PlayerMovement, PlayerStopsExactlyOnTheirTarget) {
    player->setECSJogging(true);
    Order({0, 0, -5}, 99);
    Order({9, 0, 9}, 101);
    Order({1, 0, -8});
    Order({1.9f, 0, -10});  // the last input of a tick counts
    EXPECT_EQ(StepsUntilArrival(), 8) << "0.38 s at 5 m/s";
    EXPECT_NEAR(Distance(Position(), {1.9f, 0, -10}), 0, 1e-5f);
    EXPECT_EQ(player->eCSPlayer().LastInputPosition, Vector3(1.9f, 0, -10));
    EXPECT_FALSE(player->isECSJogging());

    Order(Position());
    EXPECT_EQ(StepsUntilArrival(), 1) << "the player is already there";
}

TEST_F(PlayerMovement, PlayerIsSlowerInSlowMatchesAndWhenTired) {
    world.game().ReplaceECSTimeScale(0.5f);
    Order({1.9f, 0, -10});
    EXPECT_EQ(StepsUntilArrival(), 16);

    world.game().ReplaceECSTimeScale(1.0f);
    player->AddECSMovementHandicap(0.2f);
    systems.Execute();
    EXPECT_FLOAT_EQ(player->eCSSpeed().Value, 4);
    Order({0, 0, -10});
    EXPECT_EQ(StepsUntilArrival(), 10);
}

// In practice matches, players must stay within 3 m to the left and right of the court's centre line. A match with -1
// points to win is a practice match.
TEST_F(PlayerMovement, PlayerStaysNearTheMiddleInPractice) {
    const TennisCourtPropertiesAsset court;
    for (const int32_t points : {4, -1}) {
        ECSRules rules(points, std::make_unique<FixedServer>(1, Team::A), std::make_shared<DeuceServeSideRule>(),
                       std::make_shared<FixedCourtSideRule>(), court, true);
        world.gameState().Reset();
        world.gameState().CreateEntity()->AddECSRules(&rules);
        for (const float x : {5.0f, -4.0f}) {
            Order({x, 0, -10});
            StepsUntilArrival();
            EXPECT_NEAR(Position().x, points > 0 ? x : std::copysign(3.0f, x), 1e-5f);
        }
    }
}

TEST(PlayerRoles, StrokesAndReceivesChangePlayerRoles) {
    PlayerFixture fixture;
    ECSTennisContexts& world = fixture.world;
    GameEntity* player = fixture.AddPlayer(1, Team::A, {});
    GameConfig config;
    ECSPlayerRolesChangeSystem roles(config, world.game(), world.input(), world.timeout());

    player->setECSStroker(true);
    player->setECSServiceReceiver(true);
    world.input().CreateEntity()->AddECSReceiveBallInput({.SimulationTick = 100, .OwnerId = 1, .BallId = 9});
    world.input().CreateEntity()->AddECSReceiveBallInput({.SimulationTick = 100, .OwnerId = 1, .BallId = 8});
    roles.Execute();
    EXPECT_EQ(player->eCSReceiver().BallId, 9) << "the second receive changes nothing";
    EXPECT_TRUE(player->isECSLockedMovement());
    EXPECT_FALSE(player->isECSStroker() || player->isECSServiceReceiver());
    EXPECT_EQ(world.timeout().Count(), 1u);

    world.input().Reset();
    world.input().CreateEntity()->AddECSStrokeInput({.SimulationTick = 110, .OwnerId = 1, .BallId = 9});
    roles.Execute();
    EXPECT_TRUE(player->isECSStroker());
    EXPECT_FALSE(player->hasECSReceiver());
}

// In practice matches, players can't move while they receive a ball. If they let the ball pass, a timer unlocks them.
// If they strike the ball, they are unlocked at that moment.
TEST(LockedMovement, PlayerIsUnlockedWhenTheBallIsGone) {
    PlayerFixture fixture;
    ECSTennisContexts& world = fixture.world;
    GameEntity* player = fixture.AddPlayer(1, Team::A, {});
    player->setECSLockedMovement(true);
    GameEntity* ball = world.game().CreateEntity();
    ball->AddECSBall({.Id = 9, .RadiusInFlight = 0.033f});
    ball->AddECSBallScore({});
    ball->AddECSFlightState({}, {}, {}, {}, 0, 0, {}, {}, {}, {});
    ball->eCSFlightState() = Drive({0, 1, 11}, {0, 0, -8}, 1.1f);
    const float secondBounce = ball->eCSFlightState().Trajectory().TimeTillNthBounce(2);
    GameConfig config;
    ECSLockedMovementTimeoutCreateSystem create(config, world.game(), world.input(), world.timeout());
    ECSLockedMovementRemoveSystem remove(world.game(), world.input(), world.timeout());

    world.input().CreateEntity()->AddECSReceiveBallInput({.SimulationTick = 100, .OwnerId = 1, .BallId = 9});
    create.Execute();
    TimeoutEntity* timer = world.timeout().GetEntities()[0];
    EXPECT_EQ(timer->eCSFixedTimer().Ticks, static_cast<int32_t>(secondBounce / 0.05f));
    player->setECSGiveUp(true);
    remove.Execute();
    EXPECT_TRUE(player->isECSLockedMovement());
    timer->setECSExpired(true);
    remove.Execute();
    EXPECT_FALSE(player->isECSLockedMovement());
    EXPECT_FALSE(player->isECSGiveUp()) << "the player would stay locked with this flag";

    world.input().CreateEntity()->AddECSStrokeInput({.SimulationTick = 110, .OwnerId = 1, .BallId = 9});
    player->setECSLockedMovement(true);
    remove.Execute();
    EXPECT_TRUE(player->isECSLockedMovement()) << "the player stays locked until the racket hits the ball";
    EXPECT_EQ(world.timeout().Count(), 0u);
}

}  // namespace
