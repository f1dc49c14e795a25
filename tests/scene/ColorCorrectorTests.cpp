#include <gtest/gtest.h>

#include "scene/arenas/ColorCorrector.h"
#include "scene/quality/QualityUtil.h"
#include "stage/Stage.h"
#include "stage/physics/Cloth.h"

using namespace Platform;

namespace {

class ColorCorrectorTest : public testing::Test {
protected:
    Vector3 Corrected(Vector3 color) {
        corrector.UpdateColorCorrectionUniforms();
        return stage.rendering.Globals().Get<Matrix4x4>("_ColorCorrectMatrix").MultiplyPoint3x4(color);
    }

    Engine engine{std::make_unique<ManualClock>()};
    Stage& stage = Stage::Create(engine, {.display = StageSettings::Display::None});
    SceneObject& net = engine.scenes.Create("Net");
    Arenas::ColorCorrector& corrector = engine.scenes.Create("Arena").Add<Arenas::ColorCorrector>();
};

TEST_F(ColorCorrectorTest, ChangesSaturationAndHue) {
    const Vector3 orange{0.9f, 0.5f, 0.1f};
    EXPECT_NEAR(Distance(Corrected(orange), orange), 0.0f, 1e-5f);
    corrector.saturation = 0.0f;
    EXPECT_NEAR(Distance(Corrected(orange), {0.5f, 0.5f, 0.5f}), 0.0f, 1e-5f);
    corrector.saturation = 1.0f;
    corrector.hue = 120.0f;
    const Vector3 turned = Corrected({1.0f, 0.0f, 0.0f});
    EXPECT_NEAR(std::max(turned.y, turned.z), 1.0f, 1e-4f);
    EXPECT_NEAR(turned.x, 0.0f, 1e-4f);
}

TEST_F(ColorCorrectorTest, NetDoesNotMoveAtLowQuality) {
    net.tag = "NetVisual";
    auto& cloth = net.Add<Cloth>();
    for (const auto& [level, moves] : {std::pair{0, false}, {2, true}, {1, true}}) {
        Utils::QualityUtil::SetQuality(engine, level);
        EXPECT_EQ(cloth.IsEnabled(), moves) << level;
    }
}

}  // namespace
