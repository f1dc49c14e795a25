#include <gtest/gtest.h>

#include "scene/screens/PointerOverUI.h"
#include "scene/screens/RenderTextureBuilderUtil.h"
#include "scene/screens/UIRectExtensionUtil.h"
#include "scene/screens/UniformFontScaler.h"
#include "scene/screens/ViewportRectCropperUtil.h"
#include "stage/Stage.h"
#include "stage/ui/drawing/Canvas.h"

using namespace Platform;

namespace {

class ScreenRectTest : public testing::Test {
protected:
    ScreenRectTest() {
        SceneObject& object = engine.scenes.Create("canvas");
        object.Add<RectTransform>();
        object.Add<Canvas>();
        canvas = &object;
        engine.RunFrame();
    }
    RectTransform& AddRect(float width, float height) {
        auto& rect = canvas->CreateChild("rect").Add<RectTransform>();
        rect.SetSize({width, height});
        return rect;
    }

    Engine engine{std::make_unique<ManualClock>()};
    Stage& stage = Stage::Create(engine, {.display = StageSettings::Display::None, .width = 1000, .height = 1000});
    SceneObject* canvas = nullptr;
};

TEST_F(ScreenRectTest, SetsTheDistanceOfEachEdge) {
    RectTransform& rect = AddRect(100, 100);
    rect.SetAnchors({0, 0}, {1, 1});
    Utils::SetRectLeft(rect, 10);
    Utils::SetRectRight(rect, 20);
    Utils::SetRectTop(rect, 30);
    Utils::SetRectBottom(rect, 40);
    EXPECT_EQ(rect.OffsetMin(), Vector2(10, 40));
    EXPECT_EQ(rect.OffsetMax(), Vector2(-20, -30));
}

TEST_F(ScreenRectTest, ChangingThePivotDoesNotMoveTheRectangle) {
    RectTransform& fixed = AddRect(200, 100);
    Utils::SetPivot(fixed, {0, 0});
    EXPECT_EQ(fixed.Object().transform.localPosition, Vector3(-100, -50, 0));

    RectTransform& stretched = AddRect(200, 100);
    stretched.SetAnchors({0, 0}, {1, 0.5f});
    stretched.Object().transform.localScale = {2, 1, 1};
    stretched.Object().transform.localRotation = Quaternion::AngleAxis(30, Vector3::Forward);
    const auto before = stretched.WorldCorners();
    Utils::SetPivot(stretched, {0.2f, 1});
    for (size_t i = 0; i < 4; ++i) EXPECT_LT(Distance(before[i], stretched.WorldCorners()[i]), 0.01f);
}

TEST_F(ScreenRectTest, CameraViewportIsCroppedToItsContainer) {
    auto& camera = engine.scenes.Create("camera").Add<Camera>();
    RectTransform &own = AddRect(1000, 10), &container = AddRect(800, 10);
    auto& cropper = own.Object().Add<Utils::ViewportRectCropperUtil>();
    cropper.targetCamera = &camera;
    cropper.containerRect = &container;
    cropper.UpdateViewportRect();
    EXPECT_NEAR(camera.viewport.x, 0.1f, 0.0001f);
    EXPECT_NEAR(camera.viewport.width, 0.8f, 0.0001f);
    own.SetSize({700, 10});
    EXPECT_EQ(camera.viewport, Rect(0, 0, 1, 1));
}

TEST_F(ScreenRectTest, PreviewsDoNotShareTheirTextures) {
    const auto shared = std::make_shared<RenderTexture>("preview", 64, 32, RenderTexture::Depth::Buffer);
    std::vector<Camera*> cameras;
    std::vector<RawPicture*> pictures;
    std::vector<SceneObject*> builders;
    for (int i = 0; i < 2; ++i) {
        cameras.push_back(&engine.scenes.Create("camera").Add<Camera>());
        pictures.push_back(&AddRect(64, 32).Object().Add<RawPicture>());
        builders.push_back(&engine.scenes.Create("builder"));
        builders.back()->Add<Utils::RenderTextureBuilderUtil>(*pictures[i], *cameras[i], shared, true);
    }
    EXPECT_NE(cameras[0]->target, cameras[1]->target);
    EXPECT_EQ(cameras[1]->target->Width(), 64);
    EXPECT_EQ(pictures[1]->GetTexture(), cameras[1]->target);
    builders[0]->DestroyNow();
    EXPECT_FALSE(cameras[0]->target);
    EXPECT_EQ(pictures[1]->GetTexture(), cameras[1]->target);
}

TEST_F(ScreenRectTest, TextsUseTheSmallestCommonFontSize) {
    auto& scaler = canvas->Add<UniformFontScaler>();
    std::vector<Text*> texts;
    for (const float width : {300.0f, 100.0f, 200.0f}) {
        auto& text = AddRect(width, 50).Object().Add<Text>();
        TextSettings settings = text.Settings();
        settings.wraps = false;
        settings.smallestSize = 5.0f;
        text.SetSettings(settings);
        text.SetText("Match statistics");
        texts.push_back(&text);
        scaler.targets.push_back(&text);
    }
    const float smallest = texts[1]->UsedFontSize();
    EXPECT_LT(smallest, texts[2]->UsedFontSize());
    engine.RunFrame();
    for (Text* text : texts) EXPECT_FLOAT_EQ(text->UsedFontSize(), smallest);
}

TEST_F(ScreenRectTest, DetectsUiUnderThePointer) {
    const auto point = [&](Vector2 position) {
        stage.input.Push(
            {.kind = InputEvent::Kind::PointerMove, .pointer = InputEvent::MousePointer, .position = position});
        engine.RunFrame();
    };
    AddRect(100, 100).Object().Add<RawPicture>();
    point({500, 500});
    EXPECT_TRUE(Utils::IsPointerOverUIObject(engine));
    point({700, 500});
    EXPECT_FALSE(Utils::IsPointerOverUIObject(engine));
}

class DragCounter : public UiBehaviour, public IDragHandler {
public:
    int begun = 0;
    bool OnBeginDrag(PointerEvent&) override { return ++begun; }
};

TEST_F(ScreenRectTest, DragStartsAfterAPhysicalDistance) {
    stage.screen.Set(1000, 1000, 420.0f);
    SceneObject& object = AddRect(500, 500).Object();
    object.Add<RawPicture>();
    auto& counter = object.Add<DragCounter>();
    engine.RunFrame();
    const auto push = [&](InputEvent::Kind kind, float x) {
        stage.input.Push({.kind = kind, .pointer = 0, .position = {x, 500}});
        engine.RunFrame();
    };
    push(InputEvent::Kind::PointerDown, 500);
    push(InputEvent::Kind::PointerMove, 540);
    EXPECT_EQ(counter.begun, 0);
    push(InputEvent::Kind::PointerMove, 541);
    EXPECT_EQ(counter.begun, 1);
}

}  // namespace
