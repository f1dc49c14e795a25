/*
 * Checks how the elliptical mark of a bouncing ball is judged against a court rectangle. The
 * parameterised test combines two independent answers, whether the mark is in and whether it is
 * close to a line, into one call per case. A second test measures the gap between the mark's edge
 * and the court. Both use marks that reach 0.08 across the direction of flight and 0.12 along it.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <limits>

#include "flight/OfficialReviewUtil.h"

using namespace Gameplay::OfficialReviewUtil;
using Platform::Rect;
using Platform::Vector2;

namespace {

// Spans x from -4 to 4 and y from 0 to 12, so the cases place their marks around x = ±4 and y =
// 12.
const Rect FarHalf{-4, 0, 8, 12};
// Applies on both sides of a line. For a sideways flight at x = 4.11, the mark's edge is at 4.11 -
// 0.12 = 3.99, an overlap of 0.01, which is close but in.
constexpr float Tolerance = 0.03f;

enum class Call { In, Out, Close, CloseButIn };

struct Case {
    const char* what;
    Vector2 way;
    Vector2 center;
    Call call;
};

class LineCall : public testing::TestWithParam<Case> {};

TEST_P(LineCall, CallDependsOnTheBallsMark) {
    const auto& [what, way, center, expected] = GetParam();
    const BallEllipse ball{way, center, 0.08f, 0.12f};
    const bool in = BallLandedInsideCourt(ball, FarHalf);
    const bool close = CloseToLine(ball, FarHalf, Tolerance);
    const Call call = close ? (in ? Call::CloseButIn : Call::Close) : in ? Call::In : Call::Out;
    EXPECT_EQ(call, expected) << what;
}

// The lengths differ on purpose of the cases: the expected calls depend on the direction alone.
const Vector2 Along{0, 3}, Across{5, 0}, Diagonal{1, 1};
// An ellipse turned by 45 degrees reaches sqrt((a² + b²) / 2) along either axis, here about 0.102.
const float DiagonalReach = std::sqrt((0.08f * 0.08f + 0.12f * 0.12f) / 2);

INSTANTIATE_TEST_SUITE_P(
    Marks, LineCall,
    testing::Values(
        Case{"in the middle", Along, {0, 6}, Call::In}, Case{"centre in, edge out", Along, {-3.99f, 6}, Call::In},
        Case{"touching the left line", Along, {-4.05f, 6}, Call::CloseButIn},
        Case{"just outside the left line", Along, {-4.09f, 6}, Call::Close},
        Case{"well outside the left line", Along, {-4.12f, 6}, Call::Out},
        Case{"flying sideways and touching the right line", Across, {4.11f, 6}, Call::CloseButIn},
        Case{"overlapping the right line clearly", Across, {4.05f, 6}, Call::In},
        Case{"exactly on the far line", Along, {0, 12}, Call::In},
        Case{"behind the far line", Along, {0, 12.13f}, Call::Close},
        Case{"flying diagonally and missing the line by 2 cm", Diagonal, {4 + DiagonalReach + 0.02f, 6}, Call::Close},
        Case{"flying diagonally and overlapping the line by 2 cm",
             Diagonal,
             {4 + DiagonalReach - 0.02f, 6},
             Call::CloseButIn},
        Case{"at the corner, reaching both lines", Diagonal, {4.05f, 12.05f}, Call::In},
        Case{"at the corner, past it on one side", Vector2{1, -1}, {4.07f, 12.07f}, Call::Out},
        Case{"at the corner, near one line only", Along, {4.07f, 12.5f}, Call::Out},
        Case{"on the other half of the court", Along, {0, -0.01f}, Call::Out},
        Case{"falling straight down", Vector2{}, {4.1f, 6}, Call::CloseButIn}));

TEST(LineCall, DistanceToTheCourtIsMeasuredFromTheMarksEdge) {
    const auto distance = [](Vector2 way, Vector2 center) {
        return BallDistanceToInbounds({way, center, 0.08f, 0.12f}, FarHalf);
    };
    // A mark inside the court has no distance to it, which is reported as infinity and not as 0.
    EXPECT_EQ(distance(Along, {1, 1}), std::numeric_limits<float>::infinity());
    EXPECT_NEAR(distance(Along, {5, 6}), 0.92f, 1e-5f);
    EXPECT_NEAR(distance(Along, {0, 13}), 0.88f, 1e-5f);
    // The gap is 1 - 0.12 = 0.88 in x but 0.5 - 0.08 = 0.42 in y.
    EXPECT_NEAR(distance(Across, {5, 12.5f}), 0.42f, 1e-5f) << "the nearer line counts at a corner";
    EXPECT_NEAR(distance(Along, {0, 0}), 0.12f, 1e-5f);
}

}  // namespace
