#include <gtest/gtest.h>

#include "ecs/contexts/Contexts.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/simulation/geometry/CubicPolynomialInterpolationUtil.h"
#include "gameplay/simulation/geometry/GeometryLineRectClampUtil.h"
#include "gameplay/simulation/geometry/GeometryUtil.h"
#include "gameplay/simulation/geometry/MathUtil.h"

using namespace Gameplay;
using Platform::Rect;
using Platform::Vector2;
using Platform::Vector3;

namespace {

constexpr Rect Area{-4, -12, 8, 10};

TEST(GeometryUtil, CirclesIntersectRectangles) {
    struct Case {
        const char* name;
        Vector2 center;
        float radius;
        size_t points;
    };
    for (const Case& circle : {Case{"inside", {0, -7}, 1, 0}, Case{"around everything", {0, -7}, 100, 0},
                               Case{"over one edge", {0, -12}, 2, 2}, Case{"touches", {0, -14}, 2, 1},
                               Case{"corner", {-4, -12}, 1, 2}, Case{"over two edges", {0, -7}, 4.5f, 4}}) {
        SCOPED_TRACE(circle.name);
        const auto points = GeometryUtil::RectCircleIntersection(circle.center, circle.radius, Area);
        EXPECT_EQ(points.size(), circle.points);
        EXPECT_EQ(GeometryUtil::RectCircleIntersectionCount(circle.center, circle.radius, Area), points.size());
        float angle = 0;
        for (const GeometryUtil::Intersection& point : points) {
            EXPECT_NEAR(Distance(point.Point, circle.center), circle.radius, 1e-4f);
            EXPECT_GE(point.Angle, angle);
            angle = point.Angle;
        }
    }
    EXPECT_NEAR(GeometryUtil::GetAngle({-1, 0}), 180, 1e-4f);
    EXPECT_NEAR(GeometryUtil::GetAngle({0, -1}), 270, 1e-4f);
}

TEST(GeometryUtil, LinesIntersectLinesAndRectangles) {
    using namespace GeometryUtil;
    EXPECT_EQ(RectLineIntersection(Area, {0, 0}, {0, -7}).size(), 1u);
    EXPECT_EQ(RectLineIntersection(Area, {10, -7}, {-10, -7}).size(), 2u);
    EXPECT_EQ(LineLineIntersection({0, 0}, {2, 2}, {0, 2}, {2, 0}), Vector2(1, 1));
    EXPECT_FALSE(LineLineIntersection({0, 0}, {2, 2}, {0, 2}, {0.5f, 1.5f})) << "the second segment is too short";
    EXPECT_EQ(InfiniteLineSegmentIntersection({0, 0}, {2, 2}, {0, 2}, {0.5f, -0.5f}), Vector2(1, 1));
    EXPECT_FALSE(InfiniteLineSegmentIntersection({0, 0}, {0.5f, 0.5f}, {0, 2}, {0.5f, -0.5f}));
    EXPECT_EQ(InfinteLinesIntersection({0, 0}, {0.5f, 0.5f}, {0, 2}, {0.5f, 1.5f}), Vector2(1, 1));
    EXPECT_FALSE(InfinteLinesIntersection({0, 0}, {1, 1}, {0, 2}, {1, 3})) << "parallel lines don't intersect";
}

TEST(GeometryLineRectClampUtil, PositionIsClampedToTheRectangle) {
    struct Case {
        const char* name;
        Vector2 player, input;
        Vector3 reached;
    };
    for (const Case& walk :
         {Case{"inside", {0, -7}, {1, -6}, {1, 0, -6}}, Case{"out over the side", {0, -7}, {8, -7}, {4, 0, -7}},
          Case{"across the corner", {2, -4}, {8, 2}, {4, 0, -2}},
          Case{"along the edge from a player on it", {4, -7}, {6, -5}, {4, 0, -5}}}) {
        SCOPED_TRACE(walk.name);
        const Vector3 reached = GeometryLineRectClampUtil::ClampPosition(Area, walk.player, walk.input);
        EXPECT_NEAR(Distance(reached, walk.reached), 0, 1e-5f);
    }
}

TEST(MathUtil, FindsWhereTheBallEntersAndLeavesTheReach) {
    // The ball passes 3 m to the side of a player who can reach 5 m.
    const auto away = MathUtil::GetIntersectionMedianPoint(1, {3, 0}, {0, 10}, 5);
    ASSERT_TRUE(away);
    EXPECT_EQ(away->incomingIntersectionPoint, Vector2(3, -4));
    EXPECT_EQ(away->outgoingIntersectionPoint, Vector2(3, 4));
    EXPECT_EQ(away->medianPoint, Vector2(3, 0));
    const auto towards = MathUtil::GetIntersectionMedianPoint(-1, {1, 2}, {-1, -20}, 2);
    ASSERT_TRUE(towards);
    EXPECT_GT(towards->incomingIntersectionPoint.y, towards->outgoingIntersectionPoint.y);
    EXPECT_NEAR(towards->incomingIntersectionPoint.Magnitude(), 2, 1e-4f);

    EXPECT_FALSE(MathUtil::LineCircleIntersection(MathUtil::DefineSecant({5, 0}, {0, 1}), 5))
        << "the line only touches the circle";
    EXPECT_FALSE(MathUtil::LineCircleIntersection(MathUtil::DefineSecant({0, 1}, {1, 0}), 5))
        << "lines along x aren't supported";
}

TEST(MathUtil, IntersectsLinesAndPlanes) {
    using namespace MathUtil;
    EXPECT_EQ(ClosestPointBetweenPointAndRay({-3, 4, 0}, {0, 0, 0}, {2, 0, 0}), Vector3(-3, 0, 0));
    EXPECT_EQ(ProjectPointLine({-3, 4, 0}, {0, 0, 0}, {2, 0, 0}), Vector3(0, 0, 0));
    EXPECT_EQ(DistancePointLine({5, 4, 0}, {0, 0, 0}, {2, 0, 0}), 5);
    EXPECT_EQ(LineLineIntersection({0, 0, 0}, {1, 0, 0}, {3, 5, 0}, {0, 1, 0}), Vector3(3, 0, 0));
    EXPECT_FALSE(LineLineIntersection({0, 0, 0}, {1, 0, 0}, {3, 5, 1}, {0, 1, 0})) << "the lines don't meet";
    const auto line = PlanePlaneIntersection({0, 1, 0}, {7, 2, 7}, {1, 0, 0}, {3, 9, 9});
    ASSERT_TRUE(line);
    EXPECT_EQ(line->linePoint, Vector3(3, 2, 9));
    EXPECT_EQ(std::abs(line->lineVec.z), 1);
    EXPECT_FALSE(PlanePlaneIntersection({0, 1, 0}, {}, {0, 1, 0}, {0, 3, 0}));
}

TEST(MathUtil, FindsWhenTheBallReachesTheOpponent) {
    Contexts world;
    GameEntity* ball = world.game().CreateEntity();
    ball->AddECSBall({.Id = 1, .ParametricTime = 0.3f, .RadiusInFlight = 0.033f});
    ball->AddECSFlightState({}, {}, {}, {}, 0, 0, {}, {}, {}, {});
    ECSFlightStateComponent& flight = ball->eCSFlightState();
    flight.InitialPosition = {0, 1, -11};
    flight.InitialVelocity = {0, 6, 25};
    flight.Restitution = {0.7f, 0.7f, 0.7f};
    flight.Constants = {1, -9.8f, {0, -22, 0}};
    flight.NetHeight = 0.9f;
    flight.GenerateTrajectory();
    GameEntity* opponent = world.game().CreateEntity();
    opponent->AddECSPosition({2, 0, 10});
    const float time = MathUtil::TimeToOpponentStrike(*ball, *opponent);
    EXPECT_NEAR(flight.Trajectory().PositionAtTime(time).z, 10, 0.01f);
}

TEST(CubicPolynomialInterpolationUtil, CurvePassesThroughItsPoints) {
    const Vector3 p[] = {{0, 1, 0}, {1, 3, 0}, {2, 2, 5}, {3, 0, -1}};
    CubicPolynomialInterpolationUtil curve(0.25f, 0.65f, p[0], p[1], p[2], p[3]);
    const float at[] = {0, 0.25f, 0.65f, 1};
    for (int i = 0; i < 4; ++i) EXPECT_NEAR(Distance(curve.Get(at[i]), p[i]), 0, 1e-5f);
    curve.ScalePositionsVerticalAxis(2);
    EXPECT_NEAR(curve.Get(0.25f).y, 6, 1e-5f);
}

}  // namespace
