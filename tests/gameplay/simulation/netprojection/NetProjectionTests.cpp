#include <gtest/gtest.h>

#include "gameplay/simulation/ball/FlightConstants.h"
#include "gameplay/simulation/court/GameplayAssetsManager.h"
#include "gameplay/simulation/netprojection/NetProjectionCalculatorUtil.h"
#include "gameplay/simulation/netprojection/Toroid2DMeshUtil.h"

using namespace Gameplay;
using namespace Gameplay::NetProjectionCalculatorUtil;

namespace {

Ring Square(float x, float y, float size) { return {{x, y}, {x + size, y}, {x + size, y + size}, {x, y + size}}; }

float AreaOf(const FlatMesh& mesh) {
    float area = 0;
    for (size_t i = 0; i < mesh.indices.size(); i += 3) {
        const Vector3 a = mesh.vertices[mesh.indices[i]], b = mesh.vertices[mesh.indices[i + 1]],
                      c = mesh.vertices[mesh.indices[i + 2]];
        const float up = Cross(b - a, c - a).y;  // positive if the triangle faces up
        EXPECT_GE(up, 0);
        area += 0.5f * up;
    }
    return area;
}

TEST(Polygons, TrianglesCoverTheWholePolygon) {
    const Polygon shapes[] = {
        {{{0, 0}, {2, 0}, {2, 1}, {0, 1}}, {}},
        {{{0, 0}, {4, 0}, {4, 4}, {2, 1}, {0, 4}}, {}},
        {Square(0, 0, 10), {Square(1, 1, 2), Square(5, 5, 3), Square(1, 6, 1), Square(7, 1, 1)}},
        {{{0, 0}, {10, 0}, {10, 10}, {8, 2}, {6, 9}, {4, 2}, {2, 9}, {0, 10}},
         {Square(0.5f, 0.5f, 1), Square(8, 0.5f, 1)}},
    };
    for (const Polygon& shape : shapes) {
        const float area = CalculateArea({shape});
        EXPECT_NEAR(AreaOf(GenerateMeshFromPolygons({shape}, {0, 0, 10, 10})), area, 1e-4f);
        // The result must not depend on whether the points are in clockwise or counterclockwise order.
        Polygon turned = shape;
        std::ranges::reverse(turned.outline);
        for (Ring& hole : turned.holes) std::ranges::reverse(hole);
        EXPECT_NEAR(AreaOf(GenerateMeshFromPolygons({turned}, {0, 0, 10, 10})), area, 1e-4f);
    }
    EXPECT_FLOAT_EQ(CalculateArea({shapes[0]}), 2);
    EXPECT_FLOAT_EQ(CalculateArea({shapes[2]}), 100 - 4 - 9 - 1 - 1);
    const FlatMesh mesh = GenerateMeshFromPolygons({shapes[0]}, {0, 0, 4, 2});
    for (size_t i = 0; i < mesh.vertices.size(); ++i) {
        EXPECT_EQ(mesh.uvs[i], Vector2(mesh.vertices[i].x / 4, mesh.vertices[i].z / 2));
    }
}

TEST(Polygons, IslandsInHolesAreKept) {
    const std::vector<Polygon> rings = GetValidAreaPolygons(
        {Square(0, 0, 20), Square(1, 1, 18), Square(2, 2, 4), Square(10, 10, 4), Square(11, 11, 2)});
    EXPECT_EQ(rings.size(), 3);
    EXPECT_NEAR(CalculateArea(rings), 400 - 324 + 16 + 16 - 4, 1e-3f);
}

class NetProjection : public testing::Test {
protected:
    // A stroke can land anywhere in the error circle around its target. Returns which fraction of this circle the net
    // blocks. A point is blocked if a ball that is aimed at it, with a flight of `timeToLand` seconds, hits the net.
    float Shadow(Vector3 ball, Vector3 target, float timeToLand, float errorRadius) {
        const Rect half = target.z > 0 ? Rect{-4.115f, 0, 8.23f, 11.885f} : Rect{-4.115f, -11.885f, 8.23f, 11.885f};
        const auto projection = ProcessTimeToLandRootsAndInbounds(air, court, 20, ball, target, half, timeToLand);
        const auto valid = GetValidAreadIntersectionPaths(projection.inbounds, errorRadius);
        const auto shadow = projection.secondRoots.empty()
                                ? GetNetProjectionIntersectedPolygons(projection.outline, valid)
                                : GetNetProjectionDifferencePolygons(projection.outline, valid);
        EXPECT_NEAR(AreaOf(GenerateMeshFromPolygons(shadow, projection.inbounds)), CalculateArea(shadow), 1e-3f);
        return CalculateArea(shadow) / CalculateArea(GetValidAreaPolygons(valid));
    }
    // Estimates the result of Shadow() by simulating many strokes.
    float ShadowByFlights(Vector3 ball, Vector3 target, float timeToLand, float errorRadius) {
        int hit = 0, all = 0;
        for (float x = -errorRadius; x <= errorRadius; x += errorRadius / 40) {
            for (float z = -errorRadius; z <= errorRadius; z += errorRadius / 40) {
                const Vector3 landing = target + Vector3{x, 0, z};
                const bool isIn =
                    std::abs(landing.x) < 4.115f && landing.z * target.z > 0 && std::abs(landing.z) < 11.885f;
                if (x * x + z * z > errorRadius * errorRadius || !isIn) continue;
                const Vector3 velocity = TrajectoryMath::GetWorldSpaceInitialVelocity(air, ball, landing, timeToLand);
                const float share = ball.z / (ball.z - landing.z);  // the net is at this fraction of the way
                const float K = air.K();
                const float time = share * timeToLand / (1 + K * timeToLand * (1 - share));
                const Vector3 atNet = TrajectoryMath::WorldSpacePositionAtTime(air, ball, velocity, time);
                EXPECT_NEAR(atNet.z, 0, 0.01f);
                hit += atNet.y < court.GetExpandedNetHeight(atNet.x) + 0.034f;
                ++all;
            }
        }
        return static_cast<float>(hit) / static_cast<float>(all);
    }

    const TennisCourtPropertiesAsset court = GameplayAssetsManager().CreateSinglesCourtProperties();
    const TrajectoryMath::WorldConstants air = FlightConstants(1.0f);
};

TEST_F(NetProjection, NetShadowIsWhereNoBallCanLand) {
    struct Case {
        Vector3 ball, target;
        float timeToLand;
    };
    for (const auto& [ball, target, timeToLand] : {
             Case{{0, 2.5f, -11}, {0, 0, 5}, 0.6f},    // struck high: only short balls hit the net
             Case{{2, 2.5f, 11}, {-1, 0, -3}, 0.6f},   // struck from the other end
             Case{{1, 0.5f, -10}, {-2, 0, 5}, 0.92f},  // struck low: short and long balls hit the net
             Case{{1, 0.5f, -10}, {-2, 0, 9}, 0.95f},
             Case{{1, 0.5f, -10}, {-2, 0, 9}, 1.5f},  // all balls cross the net
             Case{{1, 0.5f, -10}, {-2, 0, 9}, 0.4f},  // all balls hit the net
         }) {
        SCOPED_TRACE(testing::Message() << ball.y << " in " << timeToLand);
        EXPECT_NEAR(Shadow(ball, target, timeToLand, 2.0f), ShadowByFlights(ball, target, timeToLand, 2.0f), 0.03f);
    }
}

TEST_F(NetProjection, ErrorCircleIsCutAtTheCourtsEdge) {
    const auto whole = GetValidAreadIntersectionPaths({-5, -5, 10, 10}, 1);
    ASSERT_EQ(whole.size(), 1);
    EXPECT_EQ(whole[0].size(), 20);
    EXPECT_TRUE(GetValidAreadIntersectionPaths({5, 5, 10, 10}, 1).empty());
    EXPECT_NEAR(CalculateArea(GetValidAreaPolygons(GetValidAreadIntersectionPaths({0, -5, 5, 10}, 1))), 1.545f, 0.01f);
}

TEST(Toroid2DMesh, MeshIsARing) {
    const auto mesh = Toroid2DMeshUtil::GetToroid2DMesh(64, 1, 2);
    EXPECT_EQ(mesh.indices.size(), 3 * 2 * 64);
    EXPECT_NEAR(AreaOf(mesh), 3 * 3.1416f, 0.05f);
    EXPECT_TRUE(Toroid2DMeshUtil::GetToroid2DMesh(0, 1, 2).vertices.empty());
}

}  // namespace
