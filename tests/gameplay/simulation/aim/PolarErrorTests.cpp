#include "gameplay/simulation/aim/PolarErrors.h"

#include <gtest/gtest.h>

using namespace Gameplay;
using Platform::Rect;
using Platform::UniformRandom;

namespace {

const AimedStroke Stroke{{1.0f, -9.8f, {0, -22, 0}}, {0, 1, -11}, {2, 0, 9}, 1.2f};
const Rect Everywhere{-100, -100, 200, 200};

TEST(GaussianError, SameStrokeHasSameError) {
    const auto aim = PolarGaussianErrorStrokeStrategy::InitialVelocity(Stroke, 1.0f, 7, 3);
    EXPECT_EQ(aim.TargetPosition, PolarGaussianErrorStrokeStrategy::InitialVelocity(Stroke, 1.0f, 3, 7).TargetPosition);
    EXPECT_NE(
        aim.TargetPosition,
        PolarGaussianErrorStrokeIntersectionStrategy::InitialVelocity(Stroke, 1.0f, 7, 3, Everywhere).TargetPosition);
    const auto shot =
        TrajectoryMath::GivenInitialVelocitySetupShotData(Stroke.constants, Stroke.strokePoint, aim.StrokeVelocity);
    EXPECT_NEAR(Distance(shot.targetPosition_w, aim.TargetPosition), 0, 1e-3f);
}

TEST(GaussianError, ErrorIsAtMostTwoDeviations) {
    float sum = 0;
    for (int seed = 0; seed < 2000; ++seed) {
        const auto aim = PolarGaussianErrorStrokeStrategy::InitialVelocity(Stroke, 1.5f, seed, 0);
        const float distance = Distance(aim.TargetPosition, Stroke.targetPosition);
        EXPECT_LE(distance, 3.0001f);
        EXPECT_NEAR(distance, aim.RandomPolar.RadialError, 1e-4f);
        sum += distance;
    }
    EXPECT_NEAR(sum / 2000, 1.5f, 0.2f);
    EXPECT_EQ(PolarGaussianErrorStrokeStrategy::InitialVelocity(Stroke, 0, 1, 2).TargetPosition, Stroke.targetPosition);
}

TEST(GaussianError, TargetsOutsideTheCourtAreMovedInside) {
    std::mt19937 generator(1);
    UniformRandom random(generator);
    const Rect court{-4.115f, 0, 8.23f, 11.885f};
    AimedStroke atTheLine = Stroke;
    atTheLine.targetPosition = {4.1f, 0, 11.8f};
    int moved = 0;
    for (int seed = 0; seed < 500; ++seed) {
        const auto free =
            PolarGaussianErrorStrokeIntersectionStrategy::InitialVelocity(atTheLine, 1, seed, 0, Everywhere);
        const auto held = PolarGaussianErrorStrokeIntersectionStrategy::InitialVelocityWithIntersect(atTheLine, 1, seed,
                                                                                                     0, court, random);
        const bool wasIn = court.Contains({free.TargetPosition.x, free.TargetPosition.z});
        const bool isIn = court.Contains({held.TargetPosition.x, held.TargetPosition.z});
        EXPECT_TRUE(!wasIn || held.TargetPosition == free.TargetPosition);
        moved += !wasIn && isIn;
    }
    EXPECT_GT(moved, 200);
}

TEST(GaussianError, AnotherErrorIsPickedIfTheTargetIsOutside) {
    const Rect court{-4.115f, 0, 8.23f, 11.885f};
    AimedStroke atTheLine = Stroke;
    atTheLine.targetPosition = {4, 0, 6};
    const auto countIn = [&](const Rect& inbounds) {
        int in = 0;
        for (int seed = 0; seed < 1000; ++seed) {
            const Vector3 target =
                PolarGaussianErrorStrokeIntersectionStrategy::InitialVelocity(atTheLine, 1, seed, 0, inbounds)
                    .TargetPosition;
            in += court.Contains({target.x, target.z});
        }
        return in;
    };
    EXPECT_NEAR(countIn(Everywhere), 550, 60);
    EXPECT_NEAR(countIn(court), 800, 60);
}

TEST(UniformError, UniformErrorIsAtMostTwiceTheRadialError) {
    float value = 1.0f;
    UniformRandom random([&] { return value; });
    const auto aim = PolarUniformErrorStrokeStrategy::InitialVelocity(Stroke, 0.5f, random);
    EXPECT_NEAR(Distance(aim.TargetPosition, Stroke.targetPosition), 1.0f, 1e-5f);
    EXPECT_EQ(random.Index(4), 3);
}

}  // namespace
