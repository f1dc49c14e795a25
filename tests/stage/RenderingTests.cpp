#include "stage/rendering/Rendering.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "stage/Stage.h"
#include "stage/rendering/CommonProperties.h"
#include "stage/rendering/Light.h"
#include "stage/rendering/MeshRenderer.h"
#include "stage/rendering/RecordedGraphics.h"

using namespace Platform;
using testing::ElementsAre;

namespace {

std::shared_ptr<Mesh> Square(const std::string& name) {
    auto mesh = std::make_shared<Mesh>(name);
    mesh->vertices = {
        {.position = {-1, -1, 0}}, {.position = {-1, 1, 0}}, {.position = {1, 1, 0}}, {.position = {1, -1, 0}}};
    mesh->indices = {0, 1, 2, 0, 2, 3};
    mesh->Changed();
    return mesh;
}

class RenderingTest : public testing::Test {
protected:
    RenderingTest() { engine.scenes.Create("camera").Add<Camera>(); }

    MeshRenderer& Show(const std::string& name, float distance, int queue = RenderQueue::Geometry) {
        auto material = stage.assets.CreateMaterial("Unlit");
        material->queue = queue;
        SceneObject& object = engine.scenes.Create(name);
        object.transform.localPosition = {0, 0, distance};
        return object.Add<MeshRenderer>(Square(name), std::move(material));
    }
    const std::vector<RecordedGraphics::RecordedPass>& Frame() {
        engine.RunFrame();
        return static_cast<RecordedGraphics&>(stage.rendering.Graphics()).Frame();
    }

    Engine engine{std::make_unique<ManualClock>()};
    Stage& stage = Stage::Create(engine, {.display = StageSettings::Display::None});
};

TEST_F(RenderingTest, DrawsOpaqueObjectsFrontToBackAndTransparentOnesBackToFront) {
    Show("far glass", 9, RenderQueue::Transparent);
    Show("near glass", 4, RenderQueue::Transparent);
    Show("wall", 8);
    Show("table", 5);
    Show("label", 1, RenderQueue::Transparent).sortingOrder = -1;
    Show("behind the camera", -5);
    EXPECT_THAT(Frame().at(0).calls, ElementsAre("table", "wall", "label", "far glass", "near glass"));
}

TEST_F(RenderingTest, CamerasDrawTheirLayersInOrderOfDepth) {
    Show("court", 5);
    Show("button", 5).Object().layer = 5;
    auto& overlay = engine.scenes.Create("overlay").Add<Camera>();
    overlay.depth = 1;
    overlay.cullingMask = 1u << 5;
    engine.scenes.FindFirst<Camera>()->cullingMask = 1u;
    overlay.target = std::make_shared<RenderTexture>("preview", 10, 10);
    const auto& frame = Frame();
    ASSERT_EQ(frame.size(), 2u);
    EXPECT_THAT(frame[0].calls, ElementsAre("court"));
    EXPECT_EQ(frame[1].target, "preview");
    EXPECT_THAT(frame[1].calls, ElementsAre("button"));
}

TEST_F(RenderingTest, LayerIsLitByItsLatestLight) {
    Show("court", 5);
    Show("racket", 5).Object().layer = 3;
    const auto lit = [&](const char* mesh) {
        for (const auto& call : Frame().at(0).calls) {
            if (call.mesh == mesh) return call.light.Get<Vector4>("_LightColor").x;
        }
        return -1.0f;
    };
    const auto add = [&](float red) -> Light& {
        auto& light = engine.scenes.Create("light").Add<Light>();
        light.color = Color(red, 0, 0);
        light.Apply();
        return light;
    };
    add(0.25f);
    Light& preview = add(0.5f);
    EXPECT_EQ(lit("court"), 0.5f);
    preview.layers = 1u << 3;
    EXPECT_EQ(lit("court"), 0.25f);
    EXPECT_EQ(lit("racket"), 0.5f);
    preview.Object().DestroyNow();
    EXPECT_EQ(lit("racket"), 0.25f);
}

// Players can leave the game open for weeks.
TEST_F(RenderingTest, ShadersSeeEachFramesTimeEvenAfterWeeks) {
    const auto timeAt = [&](double seconds) {
        stage.rendering.RenderFrame(seconds);
        return stage.rendering.Globals().Get<Vector4>(Properties::Time).y;
    };
    constexpr double Frame = 1.0 / 60.0, Weeks = 30 * 86400.0 + 1000.0;
    EXPECT_NEAR(timeAt(Weeks + Frame) - timeAt(Weeks), Frame, 0.001);
}

}  // namespace
