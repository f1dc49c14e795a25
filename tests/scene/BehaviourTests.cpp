#include <gtest/gtest.h>

#include "scene/behaviours/CameraShake.h"
#include "scene/behaviours/ChildDetachUpdaterUtil.h"
#include "scene/behaviours/FPSEnforcer.h"
#include "scene/behaviours/HideWithoutInstancingUtil.h"
#include "scene/behaviours/LineDrawers.h"
#include "scene/behaviours/SceneObjectExtensionUtil.h"
#include "scene/behaviours/SpinObjectUtil.h"
#include "scene/behaviours/UIAnimationTestDelegate.h"
#include "scene/screens/ScreenUtil.h"
#include "scene/screens/VisibleDuringRenderSetterUtil.h"
#include "stage/Stage.h"
#include "stage/animation/TimelineAsset.h"
#include "stage/rendering/MeshRenderer.h"

using namespace Platform;

namespace {

class SceneBehaviourTest : public testing::Test {
protected:
    void Run(double seconds) {
        for (double at = 0.0; at < seconds - 0.001; at += 0.1) {
            clock->Advance(0.1);
            engine.RunFrame();
        }
    }

    ManualClock* clock = new ManualClock;
    Engine engine{std::unique_ptr<Clock>(clock)};
    Stage& stage = Stage::Create(engine, {.display = StageSettings::Display::None, .width = 1080, .height = 2160});
};

TEST_F(SceneBehaviourTest, ShakenCameraReturnsToItsPosition) {
    SceneObject& camera = engine.scenes.Create("camera");
    camera.transform.localPosition = {1, 2, 3};
    auto& shake = camera.Add<CameraShake>();
    shake.shakeDuration = 0.5f;
    Run(0.3);
    EXPECT_NE(camera.transform.localPosition, Vector3(1, 2, 3));
    EXPECT_LE(Distance(camera.transform.localPosition, {1, 2, 3}), 0.7f);
    Run(0.4);
    EXPECT_EQ(camera.transform.localPosition, Vector3(1, 2, 3));
}

TEST_F(SceneBehaviourTest, SpinningObjectTurnsCounterclockwise) {
    SceneObject& object = engine.scenes.Create("card");
    object.Add<Utils::SpinObjectUtil>().Speed = 90.0f;
    Run(1.0);
    EXPECT_NEAR(object.transform.Forward().x, -1.0f, 0.001f);
}

TEST_F(SceneBehaviourTest, DetachedChildIsHiddenAndDestroyedWithItsParent) {
    Scene& screens = engine.scenes.Add("screens");
    Marrowvale::UI::Framework::Of(engine).SetRootScene(screens);
    SceneObject& parent = engine.scenes.Create("parent");
    parent.transform.localPosition = {1, 0, 0};
    parent.transform.localScale = {2, 2, 2};
    SceneObject& child = parent.CreateChild("child");
    child.transform.localPosition = {1, 0, 0};
    Ref<SceneObject> watched = &child;
    parent.Add<Utils::ChildDetachUpdaterUtil>(child);
    EXPECT_EQ(&child.GetScene(), &screens);
    EXPECT_EQ(child.transform.localPosition, Vector3(3, 0, 0));
    EXPECT_EQ(child.transform.localScale, Vector3(2, 2, 2));
    parent.SetActive(false);
    EXPECT_FALSE(child.IsActive());
    parent.SetActive(true);
    EXPECT_TRUE(child.IsActive());
    parent.DestroyNow();
    Run(0.1);
    EXPECT_FALSE(watched);
}

TEST_F(SceneBehaviourTest, HiddenTargetIsVisibleToOneCameraOnly) {
    std::vector<std::string> seen;
    std::vector<Subscription> heard;
    SceneObject& racket = engine.scenes.Create("racket");
    const auto watch = [&](const char* name, float depth) {
        auto& camera = engine.scenes.Create(name).Add<Camera>();
        camera.depth = depth;
        heard.push_back(camera.onPreCull.Add([&seen, &racket, name] {
            if (racket.IsActive()) seen.push_back(name);
        }));
    };
    watch("before", 0);
    SceneObject& preview = engine.scenes.Create("preview");
    auto& camera = preview.Add<Camera>();
    camera.depth = 1;
    auto& setter = preview.Add<Utils::VisibleDuringRenderSetterUtil>();
    setter.SetTargetVisibleCallback([&](bool visible) { racket.SetActive(visible); });
    EXPECT_FALSE(racket.IsActive());
    heard.push_back(camera.onPreCull.Add([&] {
        if (racket.IsActive()) seen.push_back("preview");
    }));
    watch("after", 2);
    Run(0.1);
    EXPECT_EQ(seen, std::vector<std::string>{"preview"});
}

TEST_F(SceneBehaviourTest, PointsAreConvertedBetweenCameraViewports) {
    EXPECT_EQ(Utils::GetRelativeScreenX(stage.screen, 0.5f), 540.0f);
    EXPECT_EQ(Utils::GetRelativeXValue(stage.screen, 540.0f), 0.5f);
    auto& from = engine.scenes.Create("from").Add<Camera>();
    auto& to = engine.scenes.Create("to").Add<Camera>();
    to.viewport = {0.5f, 0.0f, 0.5f, 0.5f};
    const Vector3 point = Utils::CameraViewportToCameraScreenPoint(from, to, {0, 0, 7});
    EXPECT_NEAR(point.x, 810.0f, 0.01f);
    EXPECT_NEAR(point.y, 540.0f, 0.01f);
    EXPECT_NEAR(point.z, 7.0f, 0.001f);
}

TEST_F(SceneBehaviourTest, EnforcedFrameRateOverridesOthers) {
    engine.scenes.Create("enforcer").Add<Marrowvale::FPSEnforcer>().SetFrameRate(30.9f);
    Run(0.1);
    engine.frameRate = 120;
    Run(0.1);
    EXPECT_EQ(engine.frameRate, 30);
}

TEST_F(SceneBehaviourTest, CrowdsAreHiddenOnlyWithoutAStage) {
    Engine headless{std::make_unique<ManualClock>()};
    for (Engine* device : {&engine, &headless}) {
        SceneObject& crowd = device->scenes.Create("crowd");
        crowd.Add<Utils::HideWithoutInstancingUtil>();
        device->RunFrame();
        EXPECT_EQ(crowd.IsActive(), device == &engine);
    }
}

TEST_F(SceneBehaviourTest, PreviewSkipsMissingTimelines) {
    SceneObject& preview = engine.scenes.Create("preview");
    SceneObject& shot = preview.CreateChild("shot");
    shot.SetActive(false);
    auto& director = preview.Add<TimelineDirector>();
    director.timelineAsset = std::make_shared<TimelineAsset>(TimelineAsset{{{.duration = 1.0, .object = "shot"}}});
    preview.Add<UIAnimationTestDelegate>().directors = {nullptr, &director};
    Run(0.3);
    EXPECT_TRUE(shot.IsActive());
}

TEST(LineDrawerTest, SmallerArcsGetFinerLines) {
    std::vector<Vector3> buffer(200);
    Marrowvale::ArcDrawer arc{
        .center = {1, 0, 0}, .points = 16, .radius = 2, .offsetAngle = 90, .arcAngle = 90, .rotation = {}};
    EXPECT_EQ(arc.Draw(buffer), 128u);
    EXPECT_NEAR(Distance(buffer[0], {1, 2, 0}), 0.0f, 0.0001f);
    EXPECT_EQ(buffer[1], buffer[2]);
    EXPECT_NEAR(Distance(buffer[127], {-1, 0, 0}), 0.0f, 0.0001f);
    arc.arcAngle = 0;
    EXPECT_EQ(arc.Draw(buffer), 0u);
    arc.arcAngle = 1;  // needs more lines than fit into the buffer
    EXPECT_EQ(arc.Draw(buffer), 200u);
    const std::vector<Vector3> points(6);
    EXPECT_EQ(Marrowvale::MeshDrawer{points}.Draw(buffer), 6u);
}

}  // namespace
