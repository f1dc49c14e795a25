/*
 * Checks the search for shots that reach a target, and the sampled preview of a flight. The
 * planner turns a launch speed into a flight time, and the helpers here turn that time back into a
 * velocity, so its answers are verified by the opposite calculation. The last test builds complete
 * trajectories and checks where their previews stop.
 */
#include <gtest/gtest.h>

#include "flight/BallTrajectoryPreview.h"
#include "flight/TrajectoryPlanner.h"
#include "tests/flight/Air.h"

using namespace Gameplay;

namespace {

constexpr float NetHeight = 0.914f;
const Vector3 Baseline{1, 1, -11.8f}, Target{-3, 0, 9};
const TrajectoryPlanner Planner(Air);

// Inverts the planner: for a given flight time there is one launch velocity to the target, and its
// magnitude is the speed that the planner should have started from.
float LaunchSpeed(float time) {
    return TrajectoryMath::GetWorldSpaceInitialVelocity(Air, Baseline, Target, time).Magnitude();
}
// The crossing time depends on the velocity, so it has to be calculated before the height at the
// net can be compared.
bool ClearsNet(float time) {
    const Vector3 velocity = TrajectoryMath::GetWorldSpaceInitialVelocity(Air, Baseline, Target, time);
    const float tnet = TrajectoryMath::NetCrossTime(Baseline, velocity, Air);
    return TrajectoryMath::ShotClearsNetWorldSpace(Air, Baseline, tnet, NetHeight, velocity.y);
}

TEST(TrajectoryPlanner, PlannerFindsLowAndHighArcForASpeed) {
    // Speed as a function of flight time has a minimum here. Flights 3% shorter or longer both
    // need a faster launch, which is why a speed above the minimum has two solutions.
    const float easiest = Planner.CalculateMinimalEffortTimeToLandToReachTarget(Baseline, Target);
    const float least = LaunchSpeed(easiest);
    EXPECT_LT(least, LaunchSpeed(easiest * 0.97f));
    EXPECT_LT(least, LaunchSpeed(easiest * 1.03f));

    for (const float speed : {least * 1.05f, 25.0f, 40.0f, 70.0f}) {
        const float low = Planner.CalculateTimeToLandToReachTarget({Baseline, Target, speed}, false);
        const float high = Planner.CalculateTimeToLandToReachTarget({Baseline, Target, speed}, true);
        EXPECT_LT(low, easiest);
        EXPECT_GT(high, easiest);
        EXPECT_NEAR(LaunchSpeed(low), speed, 0.01f);
        EXPECT_NEAR(LaunchSpeed(high), speed, 0.01f);

        const Vector3 launch = TrajectoryMath::GetShotLaunchVelocity(speed, Baseline, Target, Air);
        EXPECT_NEAR(Distance(Planner.CalculateTargetPosition({Baseline, launch}), Target), 0, 0.01f);
    }

    // 5% below the least speed, no arc reaches the target. The planner reports this as a time of 0
    // or an empty velocity, and GetShotLaunchVelocity as a zero vector, so callers must check for
    // these.
    const TrajectoryPlanner::InitialStateWithTarget tooFar{Baseline, Target, least * 0.95f};
    EXPECT_EQ(Planner.CalculateTimeToLandToReachTarget(tooFar, false), 0);
    EXPECT_FALSE(Planner.CalculateInitialVelocityToReachTarget(tooFar, true));
    EXPECT_EQ(TrajectoryMath::GetShotLaunchVelocity(1, Baseline, Target, Air), Vector3::Zero);
}

TEST(TrajectoryPlanner, PlannerFindsFastestShotOverTheNet) {
    // At this speed, the lower of the two possible arcs ends in the net.
    const TrajectoryPlanner::InitialStateWithTarget hard{Baseline, Target, 60};
    const float low = Planner.CalculateTimeToLandToReachTarget(hard, false);
    ASSERT_FALSE(ClearsNet(low));
    const float safe = Planner.CalculateMinTimeToLandToReachTarget(Air, hard, NetHeight);
    EXPECT_TRUE(ClearsNet(safe));
    // The result lies within 0.01 s of the shortest flight that clears the net.
    EXPECT_FALSE(ClearsNet(safe - 0.01f));

    EXPECT_FLOAT_EQ(TrajectoryMath::MakeSafeShot(Baseline, Target, NetHeight, Air, 1.5f, 0.01f, 500), 1.51f)
        << "the search starts one step after the given time";
    // No shot clears a net of 1000, so the search runs out of its 500 tries and returns 501 steps
    // of 0.01 instead of signalling failure.
    EXPECT_NEAR(TrajectoryMath::MakeSafeShot(Baseline, Target, 1000, Air, 0, 0.01f, 500), 5.01f, 0.001f);
}

TEST(BallTrajectoryPreview, PreviewEndsAtTheBounceOrTheNet) {
    const auto flight = [](Vector3 from, Vector3 to, float time) {
        return NewTennisBallTrajectory(
            NetHeight, from, TrajectoryMath::GetWorldSpaceInitialVelocity(Air, from, to, time), {0.7f, 0.6f, 0.7f},
            {0.033f, 1.0f}, {0.2f, 0.5f}, Air, {-5.03f, 0, 10.06f, 1.07f});
    };
    const auto rally = flight(Baseline, Target, 1.19f);
    const BallTrajectoryPreview whole(60, rally);
    // 1.19 s at 60 steps per second is 71.4 intervals: 72 samples from 0 to 71/60 s, plus a last
    // one exactly at the bounce.
    EXPECT_EQ(whole.Steps.size(), 73u);
    EXPECT_FLOAT_EQ(whole.Steps[1].Time, 1.0f / 60);
    EXPECT_EQ(whole.Steps.back().Time, rally.TimeTillNthBounce(1));
    EXPECT_EQ(whole.Steps.back().Position.y, 0);

    // Aimed at a height of 0.5 at the net, below its 0.914, so the preview has to stop there after
    // about 0.4 s.
    const auto netted = flight({0, 1, -8}, {0, 0.5f, 0}, 0.4f);
    const BallTrajectoryPreview untilNet(10, netted);
    EXPECT_EQ(untilNet.Steps.back().Time, netted.CrossNetTime());
    EXPECT_GE(untilNet.Steps.size(), 11u) << "short flights need at least 11 steps";
}

}  // namespace
