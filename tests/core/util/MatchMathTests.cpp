// Tests small helper functions that the match simulation uses everywhere.

#include <gtest/gtest.h>

#include "core/util/FixedPointExtensionUtil.h"
#include "core/util/RandomExtensionUtil.h"
#include "core/util/RectExtensionUtil.h"
#include "core/util/VectorExtensionUtil.h"

using namespace Utils;
using Platform::Vector2;
using Platform::Vector3;

namespace {

TEST(VectorExtensionUtil, RotatesVectorsAndMeasuresPitch) {
    EXPECT_EQ(VectorExtensionUtil::To2d(VectorExtensionUtil::To3d({2, 3})), Vector2(2, 3));
    EXPECT_EQ(VectorExtensionUtil::To3d({2, 3}), Vector3(2, 0, 3));
    const float quarter = Platform::Mathf::Pi / 2;
    const Vector2 turned = VectorExtensionUtil::Rotate2D({1, 0}, quarter);
    EXPECT_NEAR(turned.x, 0, 1e-6f);
    EXPECT_NEAR(turned.y, 1, 1e-6f);
    EXPECT_FLOAT_EQ(VectorExtensionUtil::GetPitchAngle({0, 1, 0}), quarter);
    EXPECT_FLOAT_EQ(VectorExtensionUtil::GetPitchAngle({3, -5, 4}), -quarter / 2);
    EXPECT_EQ(VectorExtensionUtil::GetPitchAngle({0, 0, 0}), 0);
}

TEST(FixedPointExtensionUtil, TruncatesTowardsZero) {
    EXPECT_EQ(FixedPointExtensionUtil::ToFixed(1.999f), 511);
    EXPECT_EQ(FixedPointExtensionUtil::ToFixed(-1.999f), -511);
    EXPECT_EQ(FixedPointExtensionUtil::ToFixed(0.0039f), 0);
    EXPECT_EQ(FixedPointExtensionUtil::ToFloat(int64_t{384}), 1.5f);
}

TEST(RandomExtensionUtil, UsesAFixedNumberOfRandomNumbers) {
    Platform::SeededRandom drawn(7), counted(7);
    const Vector2 point = RandomExtensionUtil::InsideUnitCircle(drawn);
    counted.NextDouble();
    const float radius = static_cast<float>(counted.NextDouble());
    EXPECT_NEAR(point.Magnitude(), radius, 1e-6f);

    const float value = RandomExtensionUtil::Range(drawn, 10, 20);
    const float t = static_cast<float>(counted.NextDouble());
    EXPECT_FLOAT_EQ(value, 20 - 10 * t);
    EXPECT_EQ(drawn.NextDouble(), counted.NextDouble());
}

TEST(RectExtensionUtil, DistanceIsMeasuredToTheNearestCorner) {
    const Platform::Rect rect{0, 0, 10, 10};
    struct Case {
        Vector2 point;
        float squared;
    };
    for (const Case& expected : {Case{{-3, 5}, 34}, Case{{2, 3}, 13}, Case{{5, 5}, 50}, Case{{10, 10}, 0}}) {
        EXPECT_FLOAT_EQ(RectExtensionUtil::Distance(rect, expected.point), std::sqrt(expected.squared));
    }
}

}  // namespace
