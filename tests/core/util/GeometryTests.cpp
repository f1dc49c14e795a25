#include "core/util/GeometryUtil.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/util/ListUtil.h"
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
    EXPECT_THAT(GetIntersectionPointsCircles({}, 5, {1, 0, 0}, 1), SizeIs(0)) << "one circle is inside the other";
    EXPECT_THAT(GetIntersectionPointsCircles({}, 1, {}, 1), SizeIs(0));
}

TEST(RangeUtil, IncludesBothEnds) {
    const RangeUtil<double> range{0, 2};
    EXPECT_TRUE(range.ContainsValue(0) && range.ContainsValue(2));
    EXPECT_FALSE(range.ContainsValue(2.1));
    EXPECT_TRUE(range.ContainsRange({0.4, 2}));
    EXPECT_TRUE((RangeUtil<double>{0.4, 2}.IsInsideRange(range)));
    EXPECT_FALSE(range.ContainsRange({1, 0}));
    EXPECT_FALSE((RangeUtil<double>{1, 0}.ContainsValue(0.5)));
}

TEST(RandomChoice, PicksOnlyAllowedIndices) {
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

TEST(RandomChoice, PicksFromLists) {
    std::mt19937 random(1);
    EXPECT_EQ(RandomItem(random, std::vector<int>{}), std::nullopt);
    for (int i = 0; i < 100; ++i) {
        EXPECT_EQ(GetNewIndex(random, std::vector{7, 8, 7}, std::vector{8}), 0);
        EXPECT_EQ(GetNewIndex<int>(random, 2, 6, std::vector{2, 3, 4}), 5);
        EXPECT_THAT(RandomRange(random, 5, 0), testing::AllOf(testing::Ge(1), testing::Le(5)));
        EXPECT_THAT(GetRandomList(random, 4), testing::UnorderedElementsAre(0, 1, 2, 3));
    }
    EXPECT_EQ(GetNewIndex<int>(random, 2, 6, std::vector{9, 9, 9, 9}), 2);
}

TEST(ListUtil, JoinsListsAndRemovesItems) {
    std::vector<int> list{1, 2, 3, 2};
    EXPECT_EQ(GetAndRemove(list, [](int number) { return number == 2; }), 2);
    EXPECT_EQ(GetAndRemove(list, [](int number) { return number == 9; }), std::nullopt);
    EXPECT_THAT(SumList(list, {4}), testing::ElementsAre(1, 3, 2, 4));
    EXPECT_THAT(SumList<int>({{1}, {}, {2, 3}}), testing::ElementsAre(1, 2, 3));
    EXPECT_THAT(Distinct(std::vector{1, 11, 2, 21}, [](int number) { return number % 10; }),
                testing::ElementsAre(1, 2));
    EXPECT_THAT(FloatToInt10({0.25f, -0.19f}), testing::ElementsAre(2, -1));
    EXPECT_EQ(GetArithmeticalProgression(5, -2, 4), 8);
}

}  // namespace
