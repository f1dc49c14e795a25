// Tests where a player who stands still meets the ball. Also tests how to find a ball's position and velocity from the
// point on the ground below it.

#include <gtest/gtest.h>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "flight/FixedStep.h"
#include "gameplay/simulation/ball/BallTrajectoryUtil.h"
#include "gameplay/simulation/ball/FlightConstants.h"
#include "gameplay/simulation/ball/FreezeUtil.h"
#include "gameplay/simulation/players/CharacterUtil.h"
#include "gameplay/simulation/strokes/StrokeTypeExtensionUtil.h"
#include "tests/gameplay/simulation/FlightFixture.h"
#include "tests/gameplay/simulation/PlayerFixture.h"

using namespace Gameplay;
using Platform::Vector2;

namespace {

const Vector3 From{-2, 1, -11}, Target{2, 0, 8};

TEST(BallTrajectoryUtil, TossReachesContactHeightInTime) {
    const TrajectoryMath::WorldConstants air = FlightConstants(1);
    const Vector3 launch = BallTrajectoryUtil::GetThrowInitialVelocity(1, 0.5f, air);
    EXPECT_NEAR(launch.y, 4.672727f, 1e-5f);
    EXPECT_NEAR(TrajectoryMath::WorldSpacePositionAtTime(air, {3, 1, 4}, launch, 0.5f).y, 2, 1e-5f);
}

TEST(BallTrajectoryUtil, FindsBallAboveAPointOnTheGround) {
    const ECSFlightStateComponent flight = Drive(From, Target, 1.1f);
    const NewTennisBallTrajectory& trajectory = flight.Trajectory();
    const float bounces[] = {trajectory.TimeTillNthBounce(1), trajectory.TimeTillNthBounce(2)};
    for (const float time : {0.2f, 0.7f, 1.0f, 1.2f, 1.5f, bounces[1] + 0.1f}) {
        SCOPED_TRACE(time);
        const Vector3 ball = trajectory.PositionAtTime(time);
        const Vector2 below{ball.x, ball.z};
        const bool bounced = time > bounces[0];
        EXPECT_EQ(BallTrajectoryUtil::XZPositionAfter1stBounce(trajectory, below), bounced);
        EXPECT_EQ(BallTrajectoryUtil::XZPositionAfter2ndBounce(trajectory, below), time > bounces[1]);
        if (time > bounces[1]) continue;
        const auto& air = flight.Constants;
        const Vector3 over = BallTrajectoryUtil::GetBallPositionForXZPosition(air, trajectory, below, bounced);
        EXPECT_NEAR(Distance(over, ball), 0, 1e-3f);
        const Vector3 velocity = BallTrajectoryUtil::BallVelocityAtXZPosition(air, trajectory, below, bounced);
        EXPECT_NEAR(Distance(velocity, trajectory.VelocityAtTime(time)), 0, 1e-2f);
    }
    EXPECT_EQ(BallTrajectoryUtil::ComparePointsIntoPrincipalSpace(Target, From, trajectory), 1);
    EXPECT_EQ(BallTrajectoryUtil::ComparePointsIntoPrincipalSpace({0, 0, 1}, {0, 5, 1}, trajectory), 0);
}

TEST(FreezeUtil, ReachIsACapsuleOnThePlayersSideOfTheNet) {
    struct Case {
        const char* name;
        Vector3 ball;
        bool inside;
    };
    const Vector3 center{0, 1, 2};
    for (const Case& reach :
         {Case{"as far as it goes", {1.5f, 1, 2}, true}, Case{"low", {1.5f, 0, 2}, true},
          Case{"below the ground", {0, -0.1f, 2}, false}, Case{"overhead", {0, 2.5f, 2}, true},
          Case{"up and away", {1.2f, 2.2f, 2}, false}, Case{"over the net", {0, 1, -0.1f}, false}}) {
        EXPECT_EQ(FreezeUtil::InsideSemiCapsule(1.5f, reach.ball, center), reach.inside) << reach.name;
    }
}

// Places a player at several points near the ball's path. If the ball is within reach there, the player must meet it on
// its path, before its second bounce.
TEST(FreezeUtil, StandingPlayerMeetsBallOnItsPath) {
    PlayerFixture fixture;
    GameEntity* player = fixture.AddPlayer(1, Team::B, {});
    const Metagame::GameplayAttributes& attributes = *player->eCSGameplayAttributes().CharacterAttributes;
    const float reach = CharacterUtil::MaxReach(attributes.Reach());
    GameEntity* ball = fixture.world.game().CreateEntity();
    ball->AddECSBall({.Id = 9, .RadiusInFlight = 0.033f});
    ball->AddECSFlightState({}, {}, {}, {}, 0, 0, {}, {}, {}, {});
    ball->eCSFlightState() = Drive(From, Target, 1.1f);
    const NewTennisBallTrajectory& trajectory = ball->eCSFlightState().Trajectory();
    const float secondBounce = trajectory.TimeTillNthBounce(2);

    int met = 0, volleys = 0;
    for (const Vector3 place : {Vector3{1, 0, 3}, Vector3{3, 0, 6}, Vector3{2.5f, 0, 9}, Vector3{3, 0, 12},
                                Vector3{3.5f, 0, 15}, Vector3{-6, 0, 9}}) {
        SCOPED_TRACE(place.z);
        player->eCSPosition().Position = place;
        int32_t extraTicks = 0;
        std::optional<ECSStrokeContactComponent> contact;
        int tick = 0;
        for (; !contact && !FreezeUtil::IsEarlyPoint(*ball, *player) && tick < 60; ++tick) {
            ball->eCSBall().ParametricTime = static_cast<float>(tick) * FixedStep::Seconds();
            contact = FreezeUtil::SolveCharacterBallIntersection(1, *ball, place, attributes, extraTicks);
        }
        ball->eCSBall().ParametricTime = 0;
        EXPECT_EQ(contact.has_value(), place.x > 0);
        if (!contact) continue;
        ++met;
        // The contact is in extraTicks ticks, and StrokePoint is the ball's position one tick before it. If extraTicks
        // is 0, the ball may already have flown past the contact point, but by less than one tick.
        const float time = static_cast<float>(tick - 1 + std::max(extraTicks - 1, 0)) * FixedStep::Seconds();
        const float oneTick = trajectory.VelocityAtTime(time).Magnitude() * FixedStep::Seconds();
        EXPECT_NEAR(Distance(trajectory.PositionAtTime(time), contact->StrokePoint), 0,
                    extraTicks > 0 ? 1e-4f : oneTick);
        EXPECT_LT(time, secondBounce);
        EXPECT_LE(contact->ScoreVariables.StrokeDistance, reach);
        const bool volley = time < trajectory.TimeTillNthBounce(1);
        EXPECT_EQ(StrokeTypeExtensionUtil::IsVolley(contact->StrokeType), volley);
        volleys += volley;
    }
    EXPECT_EQ(met, 5);
    EXPECT_EQ(volleys, 2);
}

}  // namespace
