/*
 * Counts the render passes of single frames to check how a blur camera starts, runs and stops. The
 * tests switch the blur on in its static or dynamic mode, then run the engine by hand without a
 * display. The order of steps matters, because a static blur leaves its object inactive.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "stage/Stage.h"
#include "stage/rendering/RecordedGraphics.h"
#include "ui/blur/UIBlurCamera.h"

using namespace Platform;

namespace {

class BlurTest : public testing::Test {
protected:
    // Runs a frame, and returns its number of render passes, including those of full-screen effects.
    size_t Frame() {
        engine.RunFrame();
        return static_cast<RecordedGraphics&>(stage.rendering.Graphics()).Frame().size();
    }

    Engine engine{std::make_unique<ManualClock>()};
    Stage& stage = Stage::Create(engine, {.display = StageSettings::Display::None, .width = 400, .height = 800});
    SceneObject& object = engine.scenes.Create("blur");
    Camera& camera = object.Add<Camera>();
    UIBlurCamera& blur = object.Add<UIBlurCamera>();
};

TEST_F(BlurTest, StaticBlurRendersOnlyOneFrame) {
    Blur::Picture copy;
    blur.RunStatic("_BackgroundBlurTex", [&](const Blur::Picture& picture) { copy = picture; });
    EXPECT_EQ(Frame(), 7u);
    ASSERT_TRUE(copy);
    // The copy has a quarter of the screen's size in each direction, so 400 by 800 becomes 100 by
    // 200.
    EXPECT_EQ(copy->Width(), 100);
    EXPECT_EQ(copy->Height(), 200);
    EXPECT_EQ(stage.rendering.Globals().Get<std::shared_ptr<const Texture>>("_BackgroundBlurTex"), copy);
    EXPECT_FALSE(object.IsActive());
    EXPECT_EQ(Frame(), 0u);

    blur.blur.passes = Blur::Passes::None;
    // The object is still inactive here, so the passes below also show that this call starts it
    // again.
    blur.RunDynamic("_BackgroundBlurTex");
    EXPECT_EQ(Frame(), 3u);
    EXPECT_EQ(Frame(), 3u);
}

TEST_F(BlurTest, CameraKeepsRenderingAfterItsBlurStops) {
    blur.dummyCamera = false;
    blur.RunDynamic("_BackgroundBlurTex");
    EXPECT_EQ(Frame(), 8u);
    blur.StopBlur();
    EXPECT_EQ(Frame(), 1u);
}

}  // namespace
