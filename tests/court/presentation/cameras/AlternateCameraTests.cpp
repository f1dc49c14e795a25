/*
 * Checks the picture that results when an AlternateCamera works on the camera owned by a
 * GameCamera, and separately that a FollowCamera keeps its offset and heading. The fixture joins
 * the two rigs, puts the players on opposite halves and selects the rally mode. The tests then
 * change a position, run frames and measure the result on the screen or in the world. The tests of
 * the joined rigs run for both halves of the court, with a sign that mirrors the places.
 */
#include "court/presentation/cameras/FollowCamera.h"
#include "court/presentation/cameras/GameCamera.h"
#include "court/presentation/cameras/alternate/AlternateCamera.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/DataAsset.h"
#include "tests/court/presentation/CourtFixture.h"

using namespace Gameplay;
using Platform::SceneObject;
using Platform::Vector3;

namespace {

class AlternateCameraTest : public CourtFixture, public testing::WithParamInterface<HalfCourtSide> {
protected:
    // The usual rig is set up first because the alternate rig takes over its camera in
    // SetMainCamera. For the negative half the player stands at (-3, 0, -12) and the opponent at
    // (2, 0, 12).
    AlternateCameraTest() {
        usual.SetInterestPointsFactory(points);
        usual.Setup(CourtSide::DeuceCourt, GetParam());
        rig.SetInterestPointsFactory(points);
        rig.SetAttributes({});
        rig.SetMainCamera(usual.Camera());
        rig.Setup(CourtSide::DeuceCourt, GetParam());
        player.transform.localPosition = {3.0f * side, 0, 12.0f * side};
        opponent.transform.localPosition = {-2.0f * side, 0, -12.0f * side};
        rig.SetPlayerTransform(player);
        rig.SetOpponentTransform(opponent);
        rig.SetLookAt({0, 0, -6.4f * side});
        rig.SetFollow(player.transform.localPosition);
        rig.SetMode(CameraMode::RallyCamera);
    }
    // Returns where a place on the court appears on the screen, as a fraction of the screen's size, from the lower left
    // corner.
    Platform::Vector2 Seen(Vector3 place) {
        const Vector3 point = usual.Camera().WorldToScreenPoint(place);
        return {point.x / static_cast<float>(stage.screen.Width()),
                point.y / static_cast<float>(stage.screen.Height())};
    }
    // Both rigs move over several frames, so a measurement on the screen makes sense only after
    // they have come to rest.
    void Settle() {
        for (int i = 0; i < 900; ++i) Frame();
    }

    // Multiplying both x and z by this sign turns a place by 180 degrees around the middle of the
    // court, so left and right swap together with the halves.
    const float side = GetParam() == HalfCourtSide::Positive ? 1.0f : -1.0f;
    const TennisCourtInterestPointsManager points = Platform::LoadDataAsset<TennisCourtInterestPointsManager>(
        Platform::AssetsFolder() / "objects/TennisCourtInterestPointsFactory.json");
    GameCamera& usual = Create<GameCamera>("GameplayCamera");
    AlternateCamera& rig = Create<AlternateCamera>("AlternateGameplayCamera");
    SceneObject &player = engine.scenes.Create("Player"), &opponent = engine.scenes.Create("Opponent");
};

TEST_P(AlternateCameraTest, PlayerIsCentredAndOpponentIsBelowTheHud) {
    stage.screen.Set(540, 1170, 96.0f);
    for (const float across : {-3.0f, 3.0f}) {
        player.transform.localPosition.x = across;
        rig.SetFollow(player.transform.localPosition);
        Settle();
        // The sign makes one comparison serve both halves: on the negative half, z must be below
        // -20.
        EXPECT_GT(side * usual.Camera().Object().transform.Position().z, 20.0f)
            << "the camera is behind its own player";
        EXPECT_NEAR(Seen(player.transform.localPosition).x, 0.5f, 0.15f);
        EXPECT_GT(Seen(player.transform.localPosition).y, 0.0f);
        // Seen counts upwards, so the maximum picks the higher of two points: one 2.2 above the
        // middle of the far end, the other 1.9 above the opponent's feet. That higher point must
        // lie at the angle controller's screen height.
        EXPECT_NEAR(std::max(Seen({0, 2.2f, -11.9f * side}).y, Seen({-2.0f * side, 1.9f, -12.0f * side}).y),
                    rig.AngleController().screenHeight, 0.02f);
    }
}

TEST_P(AlternateCameraTest, FollowedPointMovesGradually) {
    Settle();
    const auto followed = [&] { return rig.Object().Find("followPoint")->transform.Position(); };
    const Vector3 before = followed();
    rig.SetFollow({0, 0, 4.0f * side});
    // No frame has run since SetFollow, so the point must not have moved at all.
    EXPECT_EQ(followed(), before);
    Frame(0.1f);
    // A frame of 0.1 seconds covers a quarter of the remaining way. From (3, 0, 12) to (0, 0, 4),
    // the distance is about 8.54 and the step about 2.14.
    EXPECT_NEAR(Distance(followed(), before), 0.25f * Distance(before, {0, 0, 4.0f * side}), 1e-3f);
    for (int i = 0; i < 300; ++i) Frame();
    EXPECT_LT(Distance(followed(), {0, 0, 4.0f * side}), 0.01f);
}

INSTANTIATE_TEST_SUITE_P(Halves, AlternateCameraTest, testing::Values(HalfCourtSide::Negative, HalfCourtSide::Positive),
                         [](const auto& half) { return half.param == HalfCourtSide::Negative ? "Near" : "Far"; });

class FollowCameraTest : public CourtFixture {};

TEST_F(FollowCameraTest, CameraFollowsItsParentWithoutTurning) {
    SceneObject& player = engine.scenes.Create("Player");
    player.transform.localPosition = {1, 0, 2};
    SceneObject& object = player.CreateChild("Camera");
    object.transform.localPosition = {0, 3, -4};
    object.Add<FollowCamera>();
    Frame();
    player.transform.localPosition = {5, 0, 5};
    player.transform.localRotation = Platform::Quaternion::AngleAxis(90.0f, Vector3::Up);
    Frame();
    // The offset (0, 3, -4) is added to the new place (5, 0, 5) without the player's turn. If the
    // turn counted, the camera would swing round to the player's side.
    EXPECT_LT(Distance(object.transform.Position(), {5, 3, 1}), 1e-4f);
    EXPECT_EQ(object.transform.Rotation() * Vector3::Forward, Vector3::Forward);
}

}  // namespace
