#include "CourtFixture.h"
#include "court/presentation/touch/SwipeLineTrail.h"
#include "court/presentation/touch/SwipeTrailLineColor.h"

using namespace Gameplay;
using Platform::LineRenderer;
using Platform::Vector2;
using Platform::Vector3;

namespace {

class SwipeTrailTest : public CourtFixture {
protected:
    // Simulates a swipe along the court, and lifts the finger at its end.
    void Swipe(float metres) {
        trail.Touch();
        trail.SetSwipePosition(Vector3{0, 0, metres}, Vector3());
        trail.Untouch();
    }
    float SecondsToReturn() {
        float seconds = 0.0f;
        for (; line.endWidth > 0.0f && seconds < 5.0f; seconds += 0.01f) Frame(0.01f);
        return seconds;
    }

    SwipeLineTrail& trail = Create<SwipeLineTrail>("SwipeLineTrail");
    LineRenderer& line = *trail.Object().GetInChildren<LineRenderer>();
};

TEST_F(SwipeTrailTest, TrailReachesFromStartToFinger) {
    eye.transform.localPosition = {0, 10, -10};
    eye.transform.localRotation = Platform::Quaternion::Euler({45, 0, 0});
    const auto& camera = *eye.Get<Platform::Camera>();
    const Vector3 from{-1, 0.2f, 0}, to{2, 0.2f, 3};
    const auto onScreen = [&](Vector3 point) {
        const Vector3 seen = camera.WorldToScreenPoint(point);
        return Vector2{seen.x, seen.y};
    };
    trail.SetSwipePosition(onScreen(to), onScreen(from));
    ASSERT_EQ(line.positions.size(), 30u);
    EXPECT_LT(Distance(line.positions.front(), from), 0.01f);
    EXPECT_LT(Distance(line.positions.back(), Lerp(from, to, 29.0f / 30.0f)), 0.01f);

    const Vector2 sky = onScreen({0, 50, 30});
    trail.SetSwipePosition(sky, sky);
    EXPECT_EQ(line.positions.front(), Vector3());
}

TEST_F(SwipeTrailTest, TrailShrinksWhenTheFingerIsLifted) {
    const struct {
        float metres, seconds;
    } swipes[] = {{0.1f, 0.3f}, {1.0f, 0.7f}, {3.0f, 1.2f}};
    for (const auto& [metres, seconds] : swipes) {
        Swipe(metres);
        const Vector3 head = line.positions.back();
        EXPECT_NEAR(SecondsToReturn(), seconds, 0.03f) << metres;
        EXPECT_LT(Distance(line.positions.front(), head), 0.01f);
    }
}

// The player may start a new swipe while the line of the last one is still shrinking. The new line must not shrink with
// it.
TEST_F(SwipeTrailTest, NewSwipeIsNotAffectedByTheOldTrail) {
    Swipe(1.0f);
    for (int i = 0; i < 30; ++i) Frame(0.01f);
    trail.Touch();
    trail.SetSwipePosition(Vector3{0, 0, 2}, Vector3());
    const float width = line.endWidth;
    for (int i = 0; i < 100; ++i) Frame(0.01f);
    EXPECT_EQ(line.endWidth, width);
    EXPECT_EQ(line.positions.front(), Vector3());
}

TEST_F(SwipeTrailTest, TrailReturnsToItsPlaceAfterShaking) {
    trail.AnimateLateInput();
    for (int i = 0; i < 10; ++i) Frame(0.01f);
    EXPECT_NE(trail.Object().transform.localPosition, Vector3());
    trail.AnimateLateInput();
    for (int i = 0; i < 100; ++i) Frame(0.01f);
    EXPECT_EQ(trail.Object().transform.localPosition, Vector3());
}

TEST_F(SwipeTrailTest, TrailColourDependsOnStrength) {
    auto& color = Create<SwipeTrailLineColor>("SwipeLineTrailColor");
    const Platform::Color strong = color.EvaluateColor(1.0f);
    EXPECT_EQ(color.GetCurrentColor(), strong);
    color.Touch();
    EXPECT_NE(color.GetCurrentColor(), strong);
}

}  // namespace
