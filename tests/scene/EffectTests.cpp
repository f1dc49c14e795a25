// Renders the camera's image effects on a real graphics processor, and checks the images.

#include <gtest/gtest.h>

#include "scene/effects/BloomGaussian.h"
#include "scene/effects/ColorCorrectEffect.h"
#include "scene/effects/ColorCorrection.h"
#include "scene/effects/ColorGradeEffect.h"
#include "scene/effects/HitDistortion.h"
#include "scene/effects/OuterGlow.h"
#include "scene/effects/TiltShiftBlur.h"
#include "stage/Stage.h"
#include "stage/rendering/MeshRenderer.h"
#include "tests/stage/UnseenWindowTest.h"

using namespace Platform;

namespace {

constexpr int Size = 128;

// The camera sees a bright square in the middle of a dark image. The square is a quarter as wide as the image.
class EffectTest : public UnseenWindowTest {
protected:
    EffectTest() {
        camera.orthographic = true;
        camera.orthographicSize = 1.0f;
        camera.background = {0.1f, 0.1f, 0.1f, 0.0f};
        square.vertices = {{.position = {-0.25f, -0.25f, 4}},
                           {.position = {-0.25f, 0.25f, 4}},
                           {.position = {0.25f, 0.25f, 4}},
                           {.position = {0.25f, -0.25f, 4}}};
        square.indices = {0, 1, 2, 0, 2, 3};
        square.Changed();
        auto& renderer = engine.scenes.Create("square").Add<MeshRenderer>();
        renderer.mesh = std::shared_ptr<const Mesh>(std::shared_ptr<void>(), &square);
        renderer.materials.push_back(stage.assets.CreateMaterial("Unlit"));
        renderer.materials[0]->SetColor({1.0f, 0.5f, 0.0f, 1.0f});
    }
    // Returns the pixel at a position, where (0, 0) is the middle of the image and x = 1 its right edge.
    static Color32 At(const Image& image, float x, float y = 0.0f) {
        const auto pixel = [](float share) { return static_cast<int>((share * 0.5f + 0.5f) * (Size - 1)); };
        return image.At(pixel(x), pixel(y));
    }
    template <class Effect>
    Effect& Add() {
        return camera.Object().Add<Effect>();
    }
    Image Seen() { return stage.rendering.Capture(); }

    Mesh square{"Square"};
    ManualClock& clock = *new ManualClock;
    Engine engine{std::unique_ptr<Clock>(&clock)};
    Stage& stage =
        Stage::Create(engine, {.width = Size, .height = Size, .smoothing = Smoothing::Off, .audible = false});
    Camera& camera = engine.scenes.Create("eye").Add<Camera>();
};

TEST_F(EffectTest, BloomSpreadsBrightLight) {
    const int dark = At(Seen(), 0.5f).r;
    auto& dual = Add<BloomDual>();
    dual.threshold = 0.5f;
    EXPECT_GT(At(Seen(), 0.5f).r, dark + 4) << "the light spreads over the whole small image";
    dual.threshold = 2.0f;
    EXPECT_NEAR(At(Seen(), 0.5f).r, dark, 1) << "nothing is as bright as the threshold";
    dual.SetEnabled(false);
    auto& gaussian = Add<BloomGaussian>();
    gaussian.threshold = 0.5f;
    EXPECT_GT(At(Seen(), 0.35f).r, dark + 10);
    EXPECT_NEAR(At(Seen(), 0.95f).r, dark, 2);
    gaussian.debug = true;
    EXPECT_LT(At(Seen(), 0.95f).r, 5) << "the debug mode shows only the added light";
}

TEST_F(EffectTest, OuterGlowSurroundsObjects) {
    const int dark = At(Seen(), 0.35f).b;
    Add<OuterGlow>().glowColor = {0, 0, 1, 1};
    EXPECT_GT(At(Seen(), 0.3f).b, dark + 30);
    EXPECT_EQ(At(Seen(), 0.0f).b, 0) << "the glow must not cover the square";
}

TEST_F(EffectTest, ColourCorrectionChangesSaturationAndHue) {
    auto& effect = Add<ColorCorrectEffect>();
    const Image same = Seen();
    EXPECT_NEAR(At(same, 0).r, 255, 1);
    EXPECT_NEAR(At(same, 0).g, 128, 2);
    effect.SetEnabled(false);
    effect.colorSaturation = 0.0f;
    effect.SetEnabled(true);
    const Color32 grey = At(Seen(), 0);
    EXPECT_NEAR(grey.r, grey.b, 2);
    EXPECT_NEAR(grey.r, 128, 3);
    effect.SetEnabled(false);
    effect.colorSaturation = 1.0f;
    effect.colorHue = 120.0f;
    effect.SetEnabled(true);
    const Color32 turned = At(Seen(), 0);
    EXPECT_GT(turned.g, turned.r + 100) << "red has become green";
}

TEST_F(EffectTest, ColourTableReplacesColours) {
    constexpr int Squares = 4;
    Image table(Squares * Squares, Squares);
    for (int x = 0; x < table.width; ++x) {
        for (int y = 0; y < Squares; ++y) {
            // Fill the colour table so that it swaps red and blue.
            const auto share = [](int step) { return static_cast<uint8_t>(step * 255 / (Squares - 1)); };
            table.At(x, y) = Color32(share(x / Squares), share(y), share(x % Squares));
        }
    }
    auto& effect = Add<ColorGradeEffect>();
    EXPECT_NEAR(At(Seen(), 0).r, 255, 1) << "without a table, colours must not change";
    effect.LUT = std::make_shared<Texture>("table", table);
    effect.intensity = 1.0f;
    const Color32 seen = At(Seen(), 0);
    EXPECT_NEAR(seen.r, 0, 2);
    EXPECT_NEAR(seen.g, 128, 3);
    EXPECT_NEAR(seen.b, 255, 2);
}

TEST_F(EffectTest, TiltShiftBlurLeavesABandSharp) {
    const auto edge = [&](float y) {
        const Image seen = Seen();
        return At(seen, 0.22f, y).r - At(seen, 0.28f, y).r;
    };
    const int sharp = edge(0.0f);
    auto& effect = Add<TiltShiftBlur>();
    effect.angle = 90.0f;
    effect.start = 0.1f;
    effect.range = 0.05f;
    EXPECT_EQ(edge(0.0f), sharp);
    EXPECT_LT(edge(0.2f), sharp * 2 / 3);
}

TEST_F(EffectTest, HitDistortionEndsAfterAWhile) {
    auto& effect = Add<HitDistortion>();
    effect.sizeAnim = effect.intensityAnim = AnimationCurve::Linear({{0, 1}, {1, 1}});
    effect.distortionTex = std::make_shared<Texture>("right", Image(4, 4, Color32(255, 128, 255)));
    const Image still = Seen();
    EXPECT_FALSE(effect.IsEnabled()) << "the effect has not been triggered";
    effect.TriggerDistortion({0.25f, 0, 4});
    clock.Advance(0.1);
    engine.RunFrame();
    EXPECT_LT(At(Seen(), 0.2f).r, At(still, 0.2f).r) << "the dark surroundings must move into the square";
    for (int i = 0; i < 12; ++i) {
        clock.Advance(0.1);
        engine.RunFrame();
    }
    EXPECT_EQ(Seen().pixels, still.pixels);
    EXPECT_FALSE(effect.IsEnabled());
}

TEST(BloomGaussianTest, EachSampleCoversTwoPixels) {
    const auto weights = BloomGaussian::GaussianBlurWeights(2);
    ASSERT_EQ(weights.size(), 2u);
    EXPECT_GT(weights[1].y, 1.0f);
    EXPECT_LT(weights[1].y, 1.5f);
    EXPECT_NEAR(weights[0].x + 2 * weights[1].x, 1.0f, 1e-5f);
    EXPECT_THROW(BloomGaussian::GaussianBlurWeights(1), std::invalid_argument);
}

}  // namespace
