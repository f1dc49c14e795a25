// Renders arenas from above on a real graphics processor, and checks the images.

#include <gtest/gtest.h>

#include "scene/arenas/ArenaScene.h"
#include "scene/behaviours/BallBlobShadow.h"
#include "scene/quality/QualityUtil.h"
#include "scene/quality/ShaderVariantsWarmerUtil.h"
#include "stage/Stage.h"
#include "stage/rendering/MeshRenderer.h"
#include "tests/core/logging/LogListener.h"
#include "tests/stage/UnseenWindowTest.h"

using namespace Platform;

namespace {

class ArenaPictureTest : public UnseenWindowTest {
protected:
    // Returns the brightness of the ground beside the court, x metres from the court's middle. On one side, the ground
    // is in the shadow of the grandstand. On the other side, it's in the sun.
    int GroundAt(float x) {
        const Image image = stage.rendering.Capture();
        const Color32 pixel = image.At(static_cast<int>((x / 20.0f + 0.5f) * 64.0f), 32);
        return pixel.r + pixel.g + pixel.b;
    }

    std::vector<std::string> logged;
    const LogListener listener{logged};
    Engine engine{std::make_unique<ManualClock>()};
    Stage& stage = Stage::Create(engine, {.width = 64, .height = 64, .smoothing = Smoothing::Off, .audible = false});
};

TEST_F(ArenaPictureTest, ShadowOfTheStandTurnsWithTheArena) {
    SceneObject& eye = engine.scenes.Create("eye");
    eye.transform.localPosition = {0, 9, 6};  // below the stand's sunshades
    eye.transform.localRotation = Quaternion::LookRotation({0, -1, 0}, {0, 0, 1});
    auto& camera = eye.Add<Camera>();
    camera.orthographic = true;
    camera.orthographicSize = 10.0f;

    Utils::CreateArena(engine.scenes.Active());
    Utils::LightArena(engine.scenes.Active(), "hub");  // in match light, the grandstand's shadow is too short
    engine.RunFrame();
    EXPECT_LT(GroundAt(-7.5f), GroundAt(7.5f) * 0.85f);
    Utils::FlipArena(engine.scenes.Active(), true);
    EXPECT_LT(GroundAt(7.5f), GroundAt(-7.5f) * 0.85f);
    Utils::FlipArena(engine.scenes.Active(), false);
    EXPECT_LT(GroundAt(-7.5f), GroundAt(7.5f) * 0.85f);
    EXPECT_TRUE(logged.empty()) << logged.front();
}

TEST_F(ArenaPictureTest, BallShadowStaysFlatWhileTheBallSpins) {
    SceneObject& eye = engine.scenes.Create("eye");
    eye.transform.localPosition = {0, 5, 0};
    eye.transform.localRotation = Quaternion::LookRotation({0, -1, 0}, {0, 0, 1});
    auto& camera = eye.Add<Camera>();
    camera.orthographic = true;
    camera.orthographicSize = 2.0f;
    camera.background = Color::White;

    SceneObject& ball = engine.scenes.Create("ball");
    ball.transform.localPosition = {0, 1, 0};
    SceneObject& spot = ball.CreateChild("spot");
    auto square = std::make_shared<Mesh>("square");
    square->vertices = {
        {.position = {-1, -1, 0}}, {.position = {-1, 1, 0}}, {.position = {1, 1, 0}}, {.position = {1, -1, 0}}};
    square->indices = {0, 1, 2, 0, 2, 3};
    square->Changed();
    spot.Add<MeshRenderer>(square, stage.assets.CreateMaterial("BlobShadow"));
    spot.Add<BallBlobShadow>();
    for (const float turn : {0.0f, 70.0f}) {
        ball.transform.localRotation = Quaternion::AngleAxis(turn, Vector3::Right);
        engine.RunFrame();
        const Image image = stage.rendering.Capture();
        EXPECT_LT(image.At(32, 32).r, 150);
        EXPECT_LT(image.At(32, 40).r, 200);  // halfway to the edge of the shadow
        EXPECT_EQ(image.At(32, 52).r, 255);
    }
}

TEST_F(ArenaPictureTest, AllPreloadedShadersExist) {
    const auto warmer = Utils::ShaderVariantsWarmerUtil::Load(stage);
    for (int level = 0; level < 3; ++level) {
        Utils::QualityUtil::SetQuality(engine, level);
        warmer.usual.WarmUp(stage);
        warmer.onboardingGameplay.WarmUp(stage);
    }
    EXPECT_TRUE(logged.empty()) << logged.front();
}

}  // namespace
