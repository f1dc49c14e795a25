/*
 * Measures what the player sees through GameCamera on screens of different shapes and in different
 * situations. The fixture's constructor supplies the interest points, the attributes and the usual
 * positions, but each test calls Setup itself, so it can move the players beforehand. Most checks
 * then run frames until the camera rests and project places on the court with Seen. Others look at
 * the priorities of the named shots, at the camera's position or at the radii in a target group.
 */
#include "court/presentation/cameras/GameCamera.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/DataAsset.h"
#include "tests/court/presentation/CourtFixture.h"

using namespace Gameplay;
using Platform::SceneObject;
using Platform::Vector3;

namespace {

class GameCameraTest : public CourtFixture {
protected:
    GameCameraTest() {
        rig.SetInterestPointsFactory(points);
        rig.SetAttributes({});
        player.transform.localPosition = {-3, 0, -12};
        opponent.transform.localPosition = {2, 0, 12};
    }
    // Prepares the rig for one half before it passes on the players and points. The look-at point
    // suits the negative half, so a test on the positive half must set its own afterwards.
    // SetFollow receives the position of this moment; a test that moves the player later must call
    // it again.
    void Setup(HalfCourtSide half = HalfCourtSide::Negative) {
        rig.Setup(CourtSide::DeuceCourt, half);
        rig.SetPlayerTransform(player);
        rig.SetOpponentTransform(opponent);
        rig.SetLookAt({0, 0, 6.4f});
        rig.SetFollow(player.transform.localPosition);
    }
    // The name must belong to an object below the rig that has a VirtualCamera, because both
    // results are dereferenced directly.
    VirtualCamera& Shot(const char* name) { return *rig.Object().Find(name)->Get<VirtualCamera>(); }
    std::pair<int, int> Priorities() { return {Shot("servingCamera").Priority(), Shot("rallyCamera").Priority()}; }
    // Returns where a place on the court appears on the screen. The middle of the screen is (0, 0), and its edges are
    // at -1 and 1.
    Platform::Vector2 Seen(Vector3 place) {
        // On a screen 540 pixels wide, pixel 405 gives 405 / 540 * 2 - 1 = 0.5, halfway between
        // the middle and the right edge.
        const Vector3 point = rig.Camera().WorldToScreenPoint(place);
        return {point.x / static_cast<float>(stage.screen.Width()) * 2.0f - 1.0f,
                point.y / static_cast<float>(stage.screen.Height()) * 2.0f - 1.0f};
    }

    const TennisCourtInterestPointsManager points = Platform::LoadDataAsset<TennisCourtInterestPointsManager>(
        Platform::AssetsFolder() / "objects/TennisCourtInterestPointsFactory.json");
    GameCamera& rig = Create<GameCamera>("GameplayCamera");
    SceneObject &player = engine.scenes.Create("Player"), &opponent = engine.scenes.Create("Opponent");
};

TEST_F(GameCameraTest, CameraModeSelectsTheActiveCameraShot) {
    Setup();
    const int least = std::max(Priorities().first, Priorities().second);
    rig.SetMode(CameraMode::ServingCamera);
    // A change of mode uses the next two numbers: the shot that steps back gets the lower one and
    // the chosen shot the higher one, so the chosen shot wins.
    EXPECT_EQ(Priorities(), std::pair(least + 2, least + 1));
    rig.SetMode(CameraMode::ServingCamera);
    rig.SetMode(CameraMode::RallyCamera);
    // The rally shot now gets 4 and the serving shot 3, counted from the start. If the repeated
    // call had counted as a change, these would be 6 and 5.
    EXPECT_EQ(Priorities(), std::pair(least + 3, least + 4)) << "setting the same mode again changes nothing";
    rig.SetEnabled(false);
    rig.SetMode(CameraMode::ServingCamera);
    EXPECT_EQ(rig.Mode(), CameraMode::DisabledCamera);
    EXPECT_EQ(Priorities(), std::pair(0, 0)) << "a disabled rig has the lowest priority";
}

// The camera must jump from the opponent to the court during a cross-fade. If the camera moved there gradually, some
// people would feel dizzy, and the stands would flicker.
TEST_F(GameCameraTest, OpeningCutsFromTheOpponentToTheCourt) {
    Setup();
    for (int i = 0; i < 300; ++i) Frame();
    const Vector3 usual = rig.Camera().Object().transform.Position();
    std::vector<Vector3> places;
    // Collects the places from which the camera really draws, since the opening moves it only
    // around drawing. Shifts of up to 0.1 count as the same place; a gradual movement would leave
    // more than two entries.
    const auto drawn = rig.Camera().onPreCull.Add([&] {
        const Vector3 place = rig.Camera().Object().transform.Position();
        if (places.empty() || (place - places.back()).Magnitude() > 0.1f) places.push_back(place);
    });
    rig.Camera().Object().Get<MatchOpening>()->Begin(opponent.transform.localPosition, 0.5f);
    for (int i = 0; i < 60; ++i) {
        // After the frame, the camera must be back at its usual place, although it has just drawn
        // from elsewhere.
        Frame();
        EXPECT_LT((rig.Camera().Object().transform.Position() - usual).Magnitude(), 0.1f)
            << "swipes are projected with the usual camera position";
    }
    // Stops the test on failure, because front() below needs an entry.
    ASSERT_EQ(places.size(), 2u);
    EXPECT_LT((places.front() - opponent.transform.localPosition).Magnitude(), 10.0f);
    EXPECT_TRUE(rig.IsAtRest());
}

TEST_F(GameCameraTest, CourtFillsEveryScreenWithoutTilting) {
    struct Window {
        int width, height;
        float near, far;  // vertical positions of the baselines on the screen, from 0 (top) to 1
    };
    Setup();
    for (const CameraMode mode : {CameraMode::RallyCamera, CameraMode::ServingCamera}) {
        rig.SetMode(mode);
        // The three upright screens share the same expected heights. The wide one shows the near
        // baseline lower and the far one higher.
        for (const auto& [width, height, near, far] : {Window{540, 1170, 0.77f, 0.37f},
                                                       {720, 1280, 0.77f, 0.37f},
                                                       {820, 1180, 0.77f, 0.37f},
                                                       {1280, 800, 0.82f, 0.32f}}) {
            stage.screen.Set(width, height, 96.0f);
            for (const float x : {-4.0f, 0.0f, 4.0f}) {
                SCOPED_TRACE(testing::Message()
                             << width << " x " << height << ", mode " << static_cast<int>(mode) << ", player at " << x);
                player.transform.localPosition.x = x;
                // The look-at point lies on the side opposite the player, so the view is slanted
                // across the court. A tilt would show in this position.
                rig.SetLookAt({-x, 0, 6.4f});
                rig.SetFollow(player.transform.localPosition);
                for (int i = 0; i < 300; ++i) Frame();
                // Turns the scale of Seen, which points upwards, into a fraction from the top:
                // -0.54 becomes 0.5 + 0.27 = 0.77.
                const auto heightOf = [&](Vector3 place) { return 0.5f - 0.5f * Seen(place).y; };
                // The places at 4.115 and 11.885 are the corners of a singles court, measured from
                // its middle.
                EXPECT_NEAR(heightOf({-4.115f, 0, -11.885f}), near, 0.02f);
                EXPECT_NEAR(heightOf({4.115f, 0, -11.885f}), heightOf({-4.115f, 0, -11.885f}), 1e-3f)
                    << "the picture is tilted";
                EXPECT_NEAR(heightOf({0, 0, 11.885f}), far, 0.02f);
                // The camera moves sideways much less than the player, who goes as far as 4 from
                // the middle.
                EXPECT_LT(std::abs(rig.Camera().Object().transform.Position().x), 1.51f);
                EXPECT_LT(std::abs(Seen(player.transform.localPosition).x), 0.95f);
                EXPECT_LT(std::abs(Seen({2, 0, 12}).x), 0.95f);
                if (width == 540 && x == 0.0f) {
                    EXPECT_NEAR(Seen({4.115f, 0, -11.885f}).x, 1.0f, 0.04f)
                        << "the near baseline is as wide as the screen";
                }
            }
        }
    }
}

TEST_F(GameCameraTest, CameraMovesCloserToThePointsWinner) {
    // Used for both directions: the camera must have arrived at the winner, and later be back,
    // after this many frames.
    constexpr int HalfASecond = 31;
    Setup();
    rig.SetMode(CameraMode::RallyCamera);
    for (int i = 0; i < 300; ++i) Frame();
    // The camera moves towards the winner of the point. If that is the opponent, it moves less, because the player's
    // feet must remain visible.
    for (const auto& [winner, nearer] : {std::pair(&player, 0.8f), {&opponent, 0.87f}}) {
        const Vector3 place = winner->transform.localPosition;
        const auto distance = [&] { return Distance(rig.Camera().Object().transform.Position(), place); };
        // Measured anew for each winner, because the distance is to that winner's own place. The
        // previous winner must have been cleared and the camera must be back by then.
        const float usual = distance();
        rig.ShowWinner(winner);
        for (int i = 0; i < HalfASecond; ++i) Frame();
        // A ratio of 0.8 means that a fifth of the usual distance is gone; 0.87 means 13 percent.
        EXPECT_NEAR(distance() / usual, nearer, 0.02f);
        EXPECT_LT(std::abs(Seen(place + Vector3::Up).x), 0.9f);
        rig.ShowWinner(nullptr);
        for (int i = 0; i < HalfASecond; ++i) Frame();
        EXPECT_NEAR(distance(), usual, 0.05f);
    }
}

TEST_F(GameCameraTest, PlayerStaysVisible) {
    constexpr float LeastRoom = 0.06f;  // below the player's feet, as a fraction of the screen's height
    Setup();
    rig.SetMode(CameraMode::RallyCamera);
    for (const auto& [width, height] : {std::pair(540, 1170), {820, 1180}, {1280, 800}}) {
        stage.screen.Set(width, height, 96.0f);
        // The places are one near the baseline, one about 5 behind it, and one far outside the
        // sideline.
        for (const Vector3 place : {Vector3{-3, 0, -12}, {-3, 0, -17}, {-8, 0, -13}}) {
            player.transform.localPosition = place;
            rig.SetFollow(player.transform.localPosition);
            // The cast gives all three entries the same type; with a bare nullptr the list would
            // not compile. Starting with nobody also clears the winner left from the previous
            // place.
            for (SceneObject* winner : {static_cast<SceneObject*>(nullptr), &opponent, &player}) {
                SCOPED_TRACE(testing::Message() << width << " x " << height << ", player at " << place.x << ", "
                                                << place.z << ", winner " << (winner ? winner->name : "nobody"));
                rig.ShowWinner(winner);
                for (int i = 0; i < 300; ++i) Frame();
                const Platform::Vector2 feet = Seen(place);
                // The feet may go down to -0.88 on the scale of Seen, since 0.5 - 0.44 = 0.06.
                EXPECT_GT(0.5f + 0.5f * feet.y, LeastRoom);
                EXPECT_LT(std::abs(feet.x), 0.85f);
                if (winner == &player) continue;
                // A limit of 0.8 keeps the point 2 above the opponent's feet out of the top tenth
                // of the screen.
                EXPECT_LT(Seen({2, 2, 12}).y, 0.8f) << "the score hides the opponent's head";
            }
        }
    }
}

TEST_F(GameCameraTest, CameraStaysOnThePlayersHalf) {
    // The players must swap halves before Setup, which passes the player's position to SetFollow.
    player.transform.localPosition = {3, 0, 12};
    opponent.transform.localPosition = {-2, 0, -12};
    Setup(HalfCourtSide::Positive);
    rig.SetLookAt({0, 0, -6.4f});
    rig.SetMode(CameraMode::ServingCamera);
    for (int i = 0; i < 100; ++i) Frame();
    EXPECT_GT(rig.Camera().Object().transform.Position().z, 20.0f);
    // Seen from the positive half, the x axis runs from right to left, so the place with the
    // smaller x must appear further right.
    EXPECT_GT(Seen({-4, 0, 12}).x, Seen({4, 0, 12}).x);
}

TEST_F(GameCameraTest, CameraFollowsABallThatLeavesTheScreen) {
    Setup();
    rig.SetMode(CameraMode::RallyCamera);
    for (int i = 0; i < 100; ++i) Frame();
    const Vector3 before = rig.Camera().Object().transform.Position();
    SceneObject& ball = engine.scenes.Create("Ball");
    ball.transform.localPosition = {0, 1, 5};
    rig.StartTracking(ball);
    for (int i = 0; i < 60; ++i) Frame();
    EXPECT_LT(Distance(rig.Camera().Object().transform.Position(), before), 0.05f)
        << "the camera doesn't move for a visible ball";

    ball.transform.localPosition = {0, 0.5f, -22};
    // No frame has run since the ball moved. This confirms that the ball is below the screen
    // before the camera can react.
    EXPECT_LT(Seen(ball.transform.localPosition).y, -1.0f);
    for (int i = 0; i < 120; ++i) Frame();
    EXPECT_GT(Seen(ball.transform.localPosition).y, -1.05f);
    rig.StartRelaxing();
    // The rig doesn't advance the relaxing by itself here: the test sets how much of the way back
    // is done, and a frame applies it.
    rig.SetRelaxingNormalizedTime(0.5f);
    Frame();
    const float halfWay = Distance(rig.Camera().Object().transform.Position(), before);
    rig.SetRelaxingNormalizedTime(1.0f);
    for (int i = 0; i < 60; ++i) Frame();
    // Halfway through, the camera must still be clearly away from its old place. A jump straight
    // back would pass the last check but fail this one.
    EXPECT_GT(halfWay, 0.5f);
    EXPECT_LT(Distance(rig.Camera().Object().transform.Position(), before), 0.05f);
}

TEST_F(GameCameraTest, CourtCornersOutsideTheScreenGetMoreRoom) {
    Setup();
    auto& group = Shot("rallyCamera").WholeGroup();
    Frame();
    Platform::CameraShot& framing = Shot("VirtualFramingCamera").Shot();
    // A narrow view pushes the corners off the screen, so their radius must grow. The wide view of
    // 120 degrees below brings them back in, and the radius must shrink almost to zero.
    framing.lens.fieldOfView = 10.0f;
    // Equal limits leave the framing shot no range in which to change its distance and make up for
    // the narrow view.
    framing.groupAim.maximumDistance = framing.groupAim.minimumDistance = 0.0f;
    for (int i = 0; i < 60; ++i) Frame();
    EXPECT_GT(group.members[WholeCourtInterestTargetGroup::LeftBottom].radius, 0.5f);
    EXPECT_EQ(group.members[WholeCourtInterestTargetGroup::Player].radius, 0.5f) << "players keep their radius";
    framing.lens.fieldOfView = 120.0f;
    for (int i = 0; i < 300; ++i) Frame();
    EXPECT_LT(group.members[WholeCourtInterestTargetGroup::LeftBottom].radius, 0.05f);
}

}  // namespace
