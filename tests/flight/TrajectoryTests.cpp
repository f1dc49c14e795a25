/*
 * Checks the flight of a ball from its launch through bounces to rest, and its contact with the
 * net. BallTrajectory covers flight and bounces alone, while NewTennisBallTrajectory adds the net
 * and sorts shots into clear, let and net. Most shots are built backwards: a target and a flight
 * time give the launch velocity, so the expected result is known beforehand. The remaining tests
 * cover the net's collision shape and the choice of random positions.
 */
#include <gtest/gtest.h>

#include "flight/NewTennisBallTrajectory.h"
#include "flight/RandomPosition.h"
#include "tests/flight/Air.h"

using namespace Gameplay;

namespace {

const Vector3 Restitution{0.7f, 0.6f, 0.7f};

TEST(BallTrajectory, BallFliesBouncesAndComesToRest) {
    const BallTrajectory flight({0, 1, -10}, {0, 5, 20}, Restitution, Air);
    // Follows from the -9.8 and -22 in Air: 9.8 / (2 * 22) = 0.2227273.
    EXPECT_FLOAT_EQ(Air.K(), 0.2227273f);
    const float bounce = flight.TimeTillNthBounce(1);
    EXPECT_NEAR(bounce, 1.2316f, 0.0001f);

    // Times before the launch give the initial state; the flight isn't extended backwards.
    EXPECT_EQ(flight.PositionAtTime(-1), Vector3(0, 1, -10));
    EXPECT_EQ(flight.VelocityAtTime(-1), Vector3(0, 5, 20));
    EXPECT_EQ(flight.PositionAtTime(bounce).y, 0.0f);
    EXPECT_GT(flight.VelocityAtTime(bounce).y, 0.0f) << "at a bounce, the ball already moves up";
    // A bounce counts only after its own time has passed, although the velocity at that very
    // moment is already the one after the bounce.
    EXPECT_EQ(flight.BouncesTillTime(bounce), 0);
    EXPECT_EQ(flight.BouncesTillTime(bounce + 0.01f), 1);
    EXPECT_EQ(flight.TimeTillBallOutOfGame(), flight.TimeTillNthBounce(2));
    EXPECT_EQ(flight.VelocityAtTime(1000), Vector3::Zero);
    EXPECT_EQ(flight.PositionAtTime(1000), flight.PositionAtTime(2000));
}

// With a restitution of 1 the ball never comes to rest, and with 3 it gets faster at each bounce.
// Going through the bounces one by one must still end, even for a time of 1e30.
TEST(BallTrajectory, CalculationEndsEvenIfBouncesLoseNoSpeed) {
    const BallTrajectory flight({0, 1, -10}, {0, 5, 20}, {1, 1, 1}, Air);
    EXPECT_TRUE(std::isfinite(flight.PositionAtTime(100000).z));
    const BallTrajectory growing({0, 1, -10}, {0, 5, 20}, {3, 3, 3}, Air);
    // There is no expected count; the test passes if this call returns.
    growing.BouncesTillTime(1e30f);
}

TEST(BallTrajectory, BallReachesItsTargetInTime) {
    const Vector3 from{1, 1.2f, -11}, target{-3, 0, 9};
    const Vector3 velocity = TrajectoryMath::GetWorldSpaceInitialVelocity(Air, from, target, 1.1f);
    const auto shot = TrajectoryMath::GivenInitialVelocitySetupShotData(Air, from, velocity);
    EXPECT_NEAR(shot.timeToLand, 1.1f, 1e-4f);
    EXPECT_NEAR(Distance(shot.targetPosition_w, target), 0.0f, 1e-3f);
}

// The net is 0.914 high and the ball's radius is 0.033, which the heights in the tests below are
// chosen around.
NewTennisBallTrajectory Shot(Vector3 from, Vector3 velocity) {
    return {0.914f, from, velocity, Restitution, {0.033f, 1.0f}, {0.2f, 0.5f}, Air, {-5.03f, 0, 10.06f, 1.07f}};
}

// Returns the trajectory of a flat stroke. The ball's centre has the given height when it reaches the net.
NewTennisBallTrajectory ShotAtNetHeight(float height) {
    const Vector3 from{0, 1, -8};
    return Shot(from, TrajectoryMath::GetWorldSpaceInitialVelocity(Air, from, {0, height, 0}, 0.4f));
}

TEST(NewTennisBallTrajectory, ClearShotsLetsAndNetBallsAreDetected) {
    const auto over = ShotAtNetHeight(1.5f);
    EXPECT_TRUE(over.ClearsNet());
    EXPECT_TRUE(over.CrossNet());
    EXPECT_FALSE(over.GetCollision());
    EXPECT_NEAR(over.CrossNetTime(), 0.4f, 1e-3f);

    // The centre passes above the net's 0.914, but the ball's underside is at 0.935 - 0.033 =
    // 0.902, so it touches the cord.
    const auto let = ShotAtNetHeight(0.935f);
    EXPECT_TRUE(let.IsLet());
    EXPECT_FALSE(let.ClearsNet());

    const auto net = ShotAtNetHeight(0.5f);
    EXPECT_TRUE(net.IsNet());
    EXPECT_FALSE(net.IsLet());
    EXPECT_FALSE(net.CrossNet());
    ASSERT_TRUE(net.GetCollision());
    // The normal points towards negative z, back to the striker's side.
    EXPECT_EQ(net.GetCollision()->normal, Vector3(0, 0, -1));
    EXPECT_LT(net.VelocityAtTime(net.CrossNetTime() + 0.01f).z, 0.0f) << "the net throws the ball back";
    EXPECT_LT(net.BouncePosition(1).z, 0.0f);
}

TEST(NewTennisBallTrajectory, SlowBallOrBallFlyingAwayNeverReachesTheNet) {
    // The first ball moves too slowly in z to get there, and the second moves away. An infinite
    // crossing time stands for this, and none of the four outcomes applies.
    for (const Vector3 velocity : {Vector3{0, 5, 0.1f}, Vector3{0, 5, -10}}) {
        const auto flight = Shot({0, 1, -8}, velocity);
        EXPECT_TRUE(std::isinf(flight.CrossNetTime()));
        EXPECT_FALSE(flight.ClearsNet() || flight.CrossNet() || flight.IsNet() || flight.IsLet());
    }
}

TEST(NetCollider, BallHitsTheNetsFaceAndCord) {
    const auto face = NetCollider::SphereCast({1, 0.5f, -2}, 0.033f, {0, 0, 1}, 5);
    ASSERT_TRUE(face);
    // The distance is how far the centre travels until the surface touches: 2 - 0.033 = 1.967.
    EXPECT_FLOAT_EQ(face->distance, 1.967f);
    const auto cord = NetCollider::SphereCast({0, 0.94f, -2}, 0.033f, {0, 0, 1}, 5);
    ASSERT_TRUE(cord);
    EXPECT_GT(cord->normal.y, 0.5f);
    EXPECT_FALSE(NetCollider::SphereCast({0, 1.2f, -2}, 0.033f, {0, 0, 1}, 5));
    EXPECT_FALSE(NetCollider::SphereCast({0, 0.5f, 0.01f}, 0.033f, {0, 0, 1}, 5))
        << "no hit if the ball overlaps the net from the start";
    EXPECT_FALSE(NetCollider::SphereCast({0, 0.5f, -2}, 0.033f, {0, 0, -1}, 5));
}

TEST(RandomPosition, RandomPositionAvoidsTheLastTenthOfEachSide) {
    float drawn = 0.0f;
    // The first draw gives 0 and later ones give 1, so the two ends of the range are tested and
    // the order of draws shows.
    Platform::UniformRandom random([&] { return std::exchange(drawn, 1.0f); });
    const Platform::Rect area{-4, 2, 8, 10};
    // x takes the draw of 0 and stays at -4. z takes the draw of 1 and stops at 90% of its side: 2
    // + 0.9 * 10 = 11.
    EXPECT_EQ(TrajectoryMath::GetRandomPosition(area, random), Vector3(-4, 0, 11)) << "x is drawn before z";
    // Both draws are now 1, so x is -4 + 0.9 * 8 = 3.2.
    EXPECT_NEAR(TrajectoryMath::GetRandomPosition(area, random).x, 3.2f, 1e-6f);
}

TEST(NetHitBallTrajectory, BounceBeforeTheNetIsCounted) {
    // The ball bounces on the striker's own side, hits the net and falls back.
    const Vector3 from{0, 0.3f, -3};
    // Ignoring air resistance, the ball lands after about 0.37 s at z = -0.4, just before the net
    // at z = 0.
    const auto flight = Shot(from, {0, 1.0f, 7});
    ASSERT_TRUE(flight.GetCollision());
    const float first = flight.TimeTillNthBounce(1);
    EXPECT_LT(first, flight.CrossNetTime());
    EXPECT_LT(flight.PositionAtTime(first).z, 0.0f);
    // The numbering goes on across the net hit: the bounce after falling back is the second, not a
    // new first.
    EXPECT_GT(flight.TimeTillNthBounce(2), flight.CrossNetTime());
    EXPECT_NEAR(flight.PositionAtTime(flight.TimeTillNthBounce(2)).y, 0.0f, 0.01f);
}

}  // namespace
