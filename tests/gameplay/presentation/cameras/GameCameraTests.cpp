/*
 * Runs a camera rig through engine frames and judges it mainly by what ends up in the picture. The
 * constructor prepares the rig and places two players, then a test calls Setup, chooses a mode and
 * lets frames pass. The waiting matters because the rig moves over several frames, so measurements
 * are taken after it has had time to settle. Seen turns world positions into shares of the screen,
 * which lets the same limits hold for windows of different sizes.
 */
#include "gameplay/presentation/cameras/GameCamera.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/DataAsset.h"
#include "tests/gameplay/presentation/CourtFixture.h"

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
    // Separate from the constructor so that a test can move the players first: the follow point is
    // taken from the player's position at the time of this call.
    void Setup(HalfCourtSide half = HalfCourtSide::Negative) {
        rig.Setup(CourtSide::DeuceCourt, half);
        rig.SetPlayerTransform(player);
        rig.SetOpponentTransform(opponent);
        rig.SetLookAt({0, 0, 6.4f});
        rig.SetFollow(player.transform.localPosition);
    }
    VirtualCamera& Shot(const char* name) { return *rig.Object().Find(name)->Get<VirtualCamera>(); }
    std::pair<int, int> Priorities() { return {Shot("servingCamera").Priority(), Shot("rallyCamera").Priority()}; }
    // As shares of the picture's half, from its middle.
    Platform::Vector2 Seen(Vector3 place) {
        // On a screen 540 wide, x = 405 gives 405 / 540 * 2 - 1 = 0.5. The edges lie at -1 and 1,
        // and y grows towards the top.
        const Vector3 point = rig.Camera().WorldToScreenPoint(place);
        return {point.x / static_cast<float>(stage.screen.Width()) * 2.0f - 1.0f,
                point.y / static_cast<float>(stage.screen.Height()) * 2.0f - 1.0f};
    }

    const TennisCourtInterestPointsManager points = Platform::LoadDataAsset<TennisCourtInterestPointsManager>(
        Platform::AssetsFolder() / "objects/TennisCourtInterestPointsFactory.json");
    GameCamera& rig = Create<GameCamera>("GameplayCamera");
    SceneObject &player = engine.scenes.Create("Player"), &opponent = engine.scenes.Create("Opponent");
};

TEST_F(GameCameraTest, TheShotOfTheModeIsLive) {
    Setup();
    // The starting priorities aren't assumed, so the expected values count up from the larger one.
    // Each real change hands out the next two numbers, and the shot that goes live gets the
    // higher.
    const int least = std::max(Priorities().first, Priorities().second);
    rig.SetMode(CameraMode::ServingCamera);
    EXPECT_EQ(Priorities(), std::pair(least + 2, least + 1));
    rig.SetMode(CameraMode::ServingCamera);
    // Had the repeated call before this one counted as a change, the values would now be least + 5
    // and least + 6.
    rig.SetMode(CameraMode::RallyCamera);
    EXPECT_EQ(Priorities(), std::pair(least + 3, least + 4)) << "the same mode again changes nothing";
    rig.SetEnabled(false);
    // While the rig is disabled a mode request is ignored, and both priorities stay at 0.
    rig.SetMode(CameraMode::ServingCamera);
    EXPECT_EQ(rig.Mode(), CameraMode::DisabledCamera);
    EXPECT_EQ(Priorities(), std::pair(0, 0)) << "another rig may have the view";
}

TEST_F(GameCameraTest, TheCourtStandsUprightAndFillsEveryScreen) {
    struct Window {
        int width, height;
        float near, far;  // where the baselines lie, from the top down
    };
    Setup();
    for (const CameraMode mode : {CameraMode::RallyCamera, CameraMode::ServingCamera}) {
        rig.SetMode(mode);
        for (const auto& [width, height, near, far] : {Window{540, 1170, 0.77f, 0.37f},
                                                       {720, 1280, 0.77f, 0.37f},
                                                       {820, 1180, 0.77f, 0.37f},
                                                       {1280, 800, 0.82f, 0.32f}}) {
            stage.screen.Set(width, height, 96.0f);
            for (const float x : {-4.0f, 0.0f, 4.0f}) {
                SCOPED_TRACE(testing::Message()
                             << width << " x " << height << ", mode " << static_cast<int>(mode) << ", player at " << x);
                player.transform.localPosition.x = x;
                // The look point goes to the opposite side from the player: at x = 4 it lies at
                // -4. This tests the framing with its two targets far apart.
                rig.SetLookAt({-x, 0, 6.4f});
                rig.SetFollow(player.transform.localPosition);
                // The rig still stands where the previous case left it, so it gets time to settle
                // for the new screen and player position before anything is measured.
                for (int i = 0; i < 300; ++i) Frame();
                // Turns the upward range of -1 to 1 into a share counted from the top, as in
                // Window: y = -0.54 becomes 0.5 + 0.27 = 0.77.
                const auto heightOf = [&](Vector3 place) { return 0.5f - 0.5f * Seen(place).y; };
                EXPECT_NEAR(heightOf({-4.115f, 0, -11.885f}), near, 0.02f);
                // Both ends of the near baseline must be equally high in the picture, so the
                // tolerance is much tighter than for the height itself.
                EXPECT_NEAR(heightOf({4.115f, 0, -11.885f}), heightOf({-4.115f, 0, -11.885f}), 1e-3f) << "it tilts";
                EXPECT_NEAR(heightOf({0, 0, 11.885f}), far, 0.02f);
                EXPECT_LT(std::abs(rig.Camera().Object().transform.Position().x), 1.51f);
                EXPECT_LT(std::abs(Seen(player.transform.localPosition).x), 0.95f);
                EXPECT_LT(std::abs(Seen({2, 0, 12}).x), 0.95f);
                // Checked just for the narrowest window with the player in the middle, where the
                // corner of the near baseline should touch the right edge.
                if (width == 540 && x == 0.0f) {
                    EXPECT_NEAR(Seen({4.115f, 0, -11.885f}).x, 1.0f, 0.04f) << "as wide as the picture";
                }
            }
        }
    }
}

TEST_F(GameCameraTest, ComesNearerToWhoHasWonThePoint) {
    constexpr int HalfASecond = 31;
    Setup();
    rig.SetMode(CameraMode::RallyCamera);
    for (int i = 0; i < 300; ++i) Frame();
    const auto distance = [this] { return Distance(rig.Camera().Object().transform.Position(), {2, 0, 12}); };
    // Taken after the rig has settled, so that the later ratio shows the effect of ShowWinner
    // alone.
    const float usual = distance();
    rig.ShowWinner(&opponent);
    for (int i = 0; i < HalfASecond; ++i) Frame();
    // A ratio of 0.8 means that the camera has covered a fifth of its distance to the winner.
    EXPECT_NEAR(distance() / usual, 0.8f, 0.02f);
    EXPECT_LT(std::abs(Seen({2, 1, 12}).x), 0.9f);
    // A null winner ends the close view, and the camera has to be back after as many frames as the
    // approach took.
    rig.ShowWinner(nullptr);
    for (int i = 0; i < HalfASecond; ++i) Frame();
    EXPECT_NEAR(distance(), usual, 0.05f);
}

TEST_F(GameCameraTest, StaysOnItsPlayersSide) {
    // The players must change halves before Setup, which hands the player's position on to the
    // rig.
    player.transform.localPosition = {3, 0, 12};
    opponent.transform.localPosition = {-2, 0, -12};
    Setup(HalfCourtSide::Positive);
    rig.SetLookAt({0, 0, -6.4f});
    rig.SetMode(CameraMode::ServingCamera);
    for (int i = 0; i < 100; ++i) Frame();
    EXPECT_GT(rig.Camera().Object().transform.Position().z, 20.0f);
    // Seen from the positive half the x axis runs from right to left, so -4 has to appear to the
    // right of 4.
    EXPECT_GT(Seen({-4, 0, 12}).x, Seen({4, 0, 12}).x);
}

TEST_F(GameCameraTest, ABallThatLeavesThePictureIsBroughtBack) {
    Setup();
    rig.SetMode(CameraMode::RallyCamera);
    for (int i = 0; i < 100; ++i) Frame();
    const Vector3 before = rig.Camera().Object().transform.Position();
    SceneObject& ball = engine.scenes.Create("Ball");
    ball.transform.localPosition = {0, 1, 5};
    rig.StartTracking(ball);
    for (int i = 0; i < 60; ++i) Frame();
    EXPECT_LT(Distance(rig.Camera().Object().transform.Position(), before), 0.05f) << "it is in the picture";

    // Far behind the near player at z = -12, hence below the lower edge until the camera reacts.
    ball.transform.localPosition = {0, 0.5f, -22};
    EXPECT_LT(Seen(ball.transform.localPosition).y, -1.0f);
    for (int i = 0; i < 120; ++i) Frame();
    // The ball need only come back to about the edge, so the limit leaves a little room beyond -1.
    EXPECT_GT(Seen(ball.transform.localPosition).y, -1.05f);
    rig.StartRelaxing();
    // The test sets the progress of the return itself: at 0.5 the camera must still be clearly
    // away from its old place, at 1 it has to arrive there.
    rig.SetRelaxingNormalizedTime(0.5f);
    Frame();
    const float halfWay = Distance(rig.Camera().Object().transform.Position(), before);
    rig.SetRelaxingNormalizedTime(1.0f);
    for (int i = 0; i < 60; ++i) Frame();
    EXPECT_GT(halfWay, 0.5f);
    EXPECT_LT(Distance(rig.Camera().Object().transform.Position(), before), 0.05f);
}

TEST_F(GameCameraTest, CornersOutsideThePictureGetRoom) {
    Setup();
    auto& group = Shot("rallyCamera").WholeGroup();
    Frame();
    Platform::CameraShot& framing = Shot("VirtualFramingCamera").Shot();
    // A very narrow lens pushes the court corners out of the picture. The two distance limits are
    // made equal, which leaves the group aim no range between them.
    framing.lens.fieldOfView = 10.0f;
    framing.groupAim.maximumDistance = framing.groupAim.minimumDistance = 0.0f;
    for (int i = 0; i < 60; ++i) Frame();
    EXPECT_GT(group.members[WholeCourtInterestTargetGroup::LeftBottom].radius, 0.5f);
    EXPECT_EQ(group.members[WholeCourtInterestTargetGroup::Player].radius, 0.5f) << "players keep theirs";
    framing.lens.fieldOfView = 120.0f;
    // With the wide lens the corners fit again, and the extra radius has to shrink back to almost
    // nothing.
    for (int i = 0; i < 300; ++i) Frame();
    EXPECT_LT(group.members[WholeCourtInterestTargetGroup::LeftBottom].radius, 0.05f);
}

}  // namespace
