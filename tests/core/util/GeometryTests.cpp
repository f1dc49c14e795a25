#include "core/util/GeometryUtil.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/util/RandomChoice.h"
#include "core/util/RangeUtil.h"

using namespace Utils;
using Platform::Distance;
using Platform::Quaternion;
using Platform::Vector3;
using testing::SizeIs;

namespace {

TEST(Geometry, MeasuresHeadings) {
    EXPECT_FLOAT_EQ(GetAngle180({}, {0, 5, 1}), 90);
    EXPECT_FLOAT_EQ(GetAngle180({}, {-1, 0, 0}), 180);
    EXPECT_FLOAT_EQ(GetAngle90({}, {-1, 0, 1}), 45);
    EXPECT_FLOAT_EQ(GetAngle90({}, {-1, 0, -1}), -45);
    EXPECT_LT(Distance(LookAt2D({1, 0, 0}) * Vector3::Up, Vector3::Right), 1e-5f);
    EXPECT_EQ(LookAt3DtoZAxis({}, 30), Quaternion());
    EXPECT_EQ(LookAt3DtoYAxis({}, 30), Quaternion());
    EXPECT_FLOAT_EQ(GetRoll({}), 0);
    EXPECT_NEAR(GetRoll(Quaternion::AngleAxis(30, Vector3::Forward)), 30, 1e-3f);
    EXPECT_NEAR(GetRoll(Quaternion::AngleAxis(-30, Vector3::Forward)), -30, 1e-3f);
}

TEST(Geometry, IntersectsCircles) {
    const auto points = GetIntersectionPointsCircles({}, 5, {8, 3, 0}, 5);
    ASSERT_THAT(points, SizeIs(2));
    EXPECT_LT(Distance(points[0], {4, 0, 3}) + Distance(points[1], {4, 0, -3}), 1e-4f);
    EXPECT_LT(GetIntersectionPointsCircles({}, 5, {-8, 0, 0}, 5).at(0).x, -3.9f);
    EXPECT_THAT(GetIntersectionPointsCircles({}, 1, {2, 0, 0}, 1), SizeIs(1));
    EXPECT_THAT(GetIntersectionPointsCircles({}, 1, {5, 0, 0}, 1), SizeIs(0));
    EXPECT_THAT(GetIntersectionPointsCircles({}, 5, {1, 0, 0}, 1), SizeIs(0)) << "one inside the other";
    EXPECT_THAT(GetIntersectionPointsCircles({}, 1, {}, 1), SizeIs(0));
}

TEST(RangeUtil, HasBothItsEnds) {
    const RangeUtil<double> range{0, 2};
    EXPECT_TRUE(range.ContainsValue(0) && range.ContainsValue(2));
    EXPECT_FALSE(range.ContainsValue(2.1));
    EXPECT_TRUE(range.ContainsRange({0.4, 2}));
    EXPECT_TRUE((RangeUtil<double>{0.4, 2}.IsInsideRange(range)));
    EXPECT_FALSE(range.ContainsRange({1, 0}));
    EXPECT_FALSE((RangeUtil<double>{1, 0}.ContainsValue(0.5)));
}

TEST(RandomChoice, DrawsWhatIsAllowed) {
    std::mt19937 random(1);
    for (int i = 0; i < 100; ++i) {
        EXPECT_EQ(RandomWeightedList(random, std::vector{0, 0, 5}), 2);
        EXPECT_EQ(GetNewIndex(random, 3, std::vector{0, 2}), 1);
        EXPECT_EQ(RandomRange(random, 0, 1), 0);
    }
    EXPECT_EQ(RandomWeightedList(random, std::vector<float>{}), -1);
    EXPECT_EQ(RandomWeightedList(random, std::vector{0, 0}), 1);
    EXPECT_EQ(GetNewIndex(random, 3, std::vector{0, 1, 2}), 0);
}

}  // namespace
