#include <gtest/gtest.h>

#include "court/presentation/controls/CourtView.h"
#include "court/presentation/controls/StageTouchScreen.h"
#include "stage/ui/Ui.h"

namespace Gameplay {
namespace {

TEST(StageTouchScreen, DetectsTouchesOnTheInterface) {
    Platform::Engine engine;
    Platform::Stage::Create(engine, {.display = Platform::StageSettings::Display::None, .width = 400, .height = 800});
    Platform::Views& views = Platform::Ui::Of(engine).views;
    views.Get("Button").Create(views.Get("Canvas").Create(engine.scenes.Active()));
    engine.RunFrame();
    const StageTouchScreen screen(engine);
    EXPECT_TRUE(screen.IsInterface({200, 400})) << "the button is in the middle of the screen";
    EXPECT_FALSE(screen.IsInterface({200, 100}));
}

TEST(CourtView, ProjectsThroughTheCurrentCamera) {
    Platform::Engine engine;
    Platform::Stage::Create(engine, {.display = Platform::StageSettings::Display::None});
    CourtView view(engine);
    EXPECT_EQ(view.WorldToScreenPoint({1, 0, 1}), Platform::Vector2());
    Platform::SceneObject& eye = engine.scenes.Create("Eye");
    eye.transform.localPosition = {0, 10, -20};
    eye.transform.localRotation = Platform::Quaternion::LookRotation({0, -10, 20});
    view.camera = &eye.Add<Platform::Camera>();
    engine.RunFrame();
    const Platform::Vector3 seen = GroundPoint(view, view.WorldToScreenPoint({3, 0, 4}));
    EXPECT_NEAR(seen.x, 3, 0.01);
    EXPECT_NEAR(seen.z, 4, 0.01);
    eye.DestroyNow();
    EXPECT_EQ(view.WorldToScreenPoint({1, 0, 1}), Platform::Vector2());
}

}  // namespace
}  // namespace Gameplay
