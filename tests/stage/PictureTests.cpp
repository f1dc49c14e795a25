// Renders scenes with OpenGL in a hidden window, and checks the images.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstdlib>

#include "core/util/Utf16.h"
#include "platform/data/Files.h"
#include "stage/Stage.h"
#include "stage/rendering/ImageFile.h"
#include "stage/rendering/MeshRenderer.h"
#include "stage/ui/Ui.h"
#include "stage/ui/drawing/Canvas.h"
#include "stage/ui/drawing/RawPicture.h"
#include "stage/ui/text/Text.h"
#include "tests/core/logging/LogListener.h"
#include "tests/stage/UnseenWindowTest.h"

using namespace Platform;

namespace {

// Width and height of the image in pixels. At() relies on the image being square.
constexpr int Size = 64;
const Color Red(1, 0, 0), Green(0, 1, 0), Blue(0, 0, 1);

// Sets up a camera that shows the range from -1 to 1 in both directions on a blue background.
// Tests add squares or cameras, take a picture with Capture(), and compare single points of it.
// Blue therefore means that nothing was drawn at that point.
class PictureTest : public UnseenWindowTest {
protected:
    PictureTest() {
        camera.orthographic = true;  // one unit is half of the image's height
        camera.orthographicSize = 1.0f;
        camera.background = Blue;
        // The square has sides of 1 and its centre at the origin, so it fills the middle of the
        // image from -0.5 to 0.5. The texture's origin is at the lower left corner.
        square->vertices = {{.position = {-0.5f, -0.5f, 0}, .uv = {0, 0}},
                            {.position = {-0.5f, 0.5f, 0}, .uv = {0, 1}},
                            {.position = {0.5f, 0.5f, 0}, .uv = {1, 1}},
                            {.position = {0.5f, -0.5f, 0}, .uv = {1, 0}}};
        square->indices = {0, 1, 2, 0, 2, 3};
        square->Changed();
    }

    // Every square gets a material of its own, so that a test can change its colour, texture or
    // keywords without affecting the others. The mesh is shared, so a change to it affects all
    // squares.
    MeshRenderer& AddSquare(Color color, Vector3 position = {0, 0, 5}) {
        SceneObject& object = engine.scenes.Create("square");
        object.transform.localPosition = position;
        auto material = stage.assets.CreateMaterial("Unlit");
        material->SetColor(color);
        return object.Add<MeshRenderer>(square, std::move(material));
    }
    // Returns the colour of the image at a point. x and y go from -1 to 1, and y points up.
    Color32 At(const Image& image, float x, float y) {
        // For example, x = 0.25 gives 1.25 * 0.5 * 64 = 40. A value of 1 would give 64, just
        // outside the image, so the points must stay below 1.
        return image.At(static_cast<int>((x + 1) * 0.5f * Size), static_cast<int>((y + 1) * 0.5f * Size));
    }

    // The list and its listener come before the engine and the stage, so they also receive what is
    // logged while those are created.
    std::vector<std::string> logged;
    const LogListener listener{logged};
    Engine engine{std::make_unique<ManualClock>()};
    // Without smoothing, edges aren't blended and the colours can be compared exactly.
    Stage& stage =
        Stage::Create(engine, {.width = Size, .height = Size, .smoothing = Smoothing::Off, .audible = false});
    Camera& camera = engine.scenes.Create("camera").Add<Camera>();
    std::shared_ptr<Mesh> square = std::make_shared<Mesh>("square");
};

TEST_F(PictureTest, EveryShaderCompilesWithAndWithoutItsKeywords) {
    // The path is relative, so the tests must run from the folder that contains assets.
    for (const auto& file : std::filesystem::directory_iterator("assets/shaders")) {
        const std::string name = file.path().stem().string();
        const std::string text = ReadFile(file.path());
        // Skip shader files without a pass, because they only exist to be included by others.
        if (file.path().extension() != ".glsl" || text.find("#pragma pass") == std::string::npos) continue;
        // All keywords are switched together, first off and then on. Other combinations aren't
        // tried.
        for (const bool keywords : {false, true}) {
            auto& renderer = AddSquare(Red);
            renderer.materials[0] = stage.assets.CreateMaterial(name);
            for (const std::string& keyword : renderer.materials[0]->shader->keywords) {
                renderer.materials[0]->SetKeyword(keyword, keywords);
            }
        }
    }
    // One frame draws all the squares added above, so every shader is used in both states. The
    // test relies on errors being logged, since it doesn't look at the image.
    engine.RunFrame();
    EXPECT_THAT(logged, testing::IsEmpty());
}

TEST_F(PictureTest, TexturesAreUprightAndClippingIsExact) {
    Image image(2, 2, Color32(Red));
    image.At(1, 1) = Green;  // the upper right pixel
    auto& renderer = AddSquare(Color::White);
    // Point filtering keeps the four pixels apart. With blending between them, the exact
    // comparisons below would fail.
    renderer.materials[0]->SetMainTexture(std::make_shared<Texture>("four", image, Texture::Filter::Point));
    const Image seen = stage.rendering.Capture();
    EXPECT_EQ(At(seen, 0.25f, 0.25f), Color32(Green));
    EXPECT_EQ(At(seen, 0.25f, -0.25f), Color32(Red));
    EXPECT_EQ(At(seen, 0.75f, 0.0f), Color32(Blue));

    // Adds its own draw call for a mesh, limited to a rectangle. The matrix is given directly, so
    // the transform of the object plays no part.
    struct Clipped : Renderer {
        explicit Clipped(const Mesh& mesh) : mesh(mesh) {}
        void Draw(DrawList& list, const Camera&) override {
            DrawCall call;
            call.mesh = &mesh;
            call.part = mesh.GetPart(0);
            call.material = materials[0].get();
            // At a distance of 4 this is in front of the textured square at 5.
            call.objectToWorld = Matrix4x4::Translate({0, 0, 4});
            // The rectangle is in pixels and covers the left half of the image.
            call.clip = Rect{0, 0, Size / 2, Size};
            list.Add(call);
        }
        const Mesh& mesh;
    };
    auto& clipped = engine.scenes.Create("clipped").Add<Clipped>(*square);
    clipped.materials.push_back(stage.assets.CreateMaterial("Unlit"));
    clipped.materials[0]->SetColor(Blue);
    const Image half = stage.rendering.Capture();
    // The textured square is red at this point, so blue can only come from the clipped one. On the
    // right, the green pixel must still be visible.
    EXPECT_EQ(At(half, -0.25f, 0.25f), Color32(Blue));
    EXPECT_EQ(At(half, 0.25f, 0.25f), Color32(Green));
}

TEST_F(PictureTest, ChangedTexturesAndMeshesAreRedrawn) {
    auto texture = std::make_shared<Texture>("sheet", Image(4, 4, Color32(Red)), Texture::Filter::Point);
    AddSquare(Color::White).materials[0]->SetMainTexture(texture);
    // The first picture makes the renderer use the texture and the mesh once, so the later changes
    // must replace data that is already in use.
    stage.rendering.Capture();
    const std::vector<Color32> green(4, Color32(Green));
    texture->Write(0, 0, 4, 1, green.data());
    // The two writes change the bottom row and the top row. Neither may be lost, and the rows
    // between them must stay red.
    texture->Write(0, 3, 4, 1, green.data());  // another change before the next frame
    const Image seen = stage.rendering.Capture();
    // The square is 1 high and has four rows of 0.25 each, so y = -0.45 is in the bottom row, 0.45
    // is in the top row, and 0 is in the middle.
    EXPECT_EQ(At(seen, 0.0f, -0.45f), Color32(Green));
    EXPECT_EQ(At(seen, 0.0f, 0.45f), Color32(Green));
    EXPECT_EQ(At(seen, 0.0f, 0.0f), Color32(Red));
    for (Vertex& vertex : square->vertices) vertex.position.x += 0.5f;
    square->Changed();
    // The square now reaches from 0 to 1 in x, so the background shows to the left of it.
    EXPECT_EQ(At(stage.rendering.Capture(), -0.25f, 0.0f), Color32(Blue));
}

// After the first frame, only the graphics card has a copy of the texture, because the texture's own bytes are freed.
// Later frames must look the same.
TEST_F(PictureTest, LargePictureStaysOnceItsBytesAreFreed) {
    // The three images are the same picture at 4, 2 and 1 pixels per side, which are the mipmap
    // levels of the texture.
    const auto texture = std::make_shared<Texture>(
        "large", std::vector{Image(4, 4, Color32(Red)), Image(2, 2, Color32(Red)), Image(1, 1, Color32(Red))});
    AddSquare(Color::White).materials[0]->SetMainTexture(texture);
    stage.rendering.Capture();
    // The rest of the test only makes sense if the bytes are really gone, so it stops here
    // otherwise.
    ASSERT_TRUE(texture->Bytes().empty());
    EXPECT_EQ(At(stage.rendering.Capture(), 0.0f, 0.0f), Color32(Red));
    const std::vector<Color32> green(16, Color32(Green));
    texture->Write(0, 0, 4, 4, green.data());
    EXPECT_EQ(At(stage.rendering.Capture(), 0.0f, 0.0f), Color32(Red)) << "it can't be written to";
}

// Copies the camera's image through a material, so the shader of that material decides the result.
struct Tint final : ImageEffect {
    void OnRenderImage(const std::shared_ptr<RenderTexture>& source, const RenderTexture* destination) override {
        Stage::Of(GetEngine())->rendering.Blit(source, destination, material.get());
    }
    std::shared_ptr<Material> material;
};

TEST_F(PictureTest, ImageEffectsRunOneAfterTheOther) {
    AddSquare(Color::White);
    // Yellow and cyan have only green in common, so the image shows whether both effects ran.
    // After a single one, the white square would be yellow or cyan.
    for (const Color color : {Color(1, 1, 0), Color(0, 1, 1)}) {
        auto& effect = camera.Object().Add<Tint>();
        // One text holds both shader stages, selected by VERTEX and FRAGMENT. The names position,
        // uv and fragment aren't declared here, so Shader must provide them. The positions are
        // used without a matrix, because the mesh of a blit is already in clip space.
        const std::string text = R"(
            #pragma pass depthTest=off cull=off
            #ifdef VERTEX
            out vec2 point;
            void main() { point = uv; gl_Position = vec4(position, 1.0); }
            #endif
            #ifdef FRAGMENT
            uniform sampler2D _MainTex;
            uniform vec4 _Color;
            in vec2 point;
            void main() { fragment = texture(_MainTex, point) * _Color; }
            #endif)";
        effect.material = std::make_shared<Material>(std::make_shared<Shader>("Tint", text));
        effect.material->SetColor(color);
    }
    const Image seen = stage.rendering.Capture();
    EXPECT_EQ(At(seen, 0, 0), Color32(Green));
    // The background is blue, and the yellow of the first effect removes it, which leaves black.
    EXPECT_EQ(At(seen, 0.9f, 0.9f), Color32(0, 0, 0));
}

// Copies the camera's image without a material, so any difference in the result comes from where
// it is written.
struct Plain final : ImageEffect {
    void OnRenderImage(const std::shared_ptr<RenderTexture>& source, const RenderTexture* destination) override {
        Stage::Of(GetEngine())->rendering.Blit(source, destination);
    }
};

TEST_F(PictureTest, EffectStaysInsideItsCamerasViewport) {
    auto& behind = engine.scenes.Create("behind").Add<Camera>();
    // The lower depth makes this camera draw first. It fills the whole image with red, and the
    // other camera then draws over the right half.
    behind.depth = -1;
    behind.background = Red;
    camera.viewport = {0.5f, 0.0f, 0.5f, 1.0f};
    camera.Object().Add<Plain>();
    const Image seen = stage.rendering.Capture();
    // An effect that wrote to the whole image would cover the red here.
    EXPECT_EQ(At(seen, -0.5f, 0), Color32(Red));
    EXPECT_EQ(At(seen, 0.5f, 0), Color32(Blue));
}

TEST_F(PictureTest, SceneCanBeRenderedAtALowerResolution) {
    camera.orthographic = false;
    AddSquare(Red);
    // The scene is drawn into a smaller image, which must be stretched to the full size and also
    // suit a display with 4 samples per pixel. The red centre and the blue corner show that it
    // fills the picture.
    stage.rendering.sceneQuality.resolution = 0.25f;
    stage.rendering.displaySamples = 4;
    const Image seen = stage.rendering.Capture();
    EXPECT_EQ(At(seen, 0, 0), Color32(Red));
    EXPECT_EQ(At(seen, 0.9f, 0.9f), Color32(Blue));
}

TEST_F(PictureTest, CameraImageOnACanvasHasNoDarkEdge) {
    // The camera's image is white and half transparent, like the pixels at the edge of a white object. On a white
    // background, it must look white.
    auto& figure = engine.scenes.Create("figure").Add<Camera>();
    // No object is on this layer, so the camera's image consists of its background only.
    figure.cullingMask = 1u << 3;
    // The colour is already multiplied by the alpha: white at half opacity is stored as 0.5.
    figure.background = Color(0.5f, 0.5f, 0.5f, 0.5f);
    figure.target = std::make_shared<RenderTexture>("figure", Size, Size);
    camera.background = Color::White;
    camera.depth = -1;
    auto& canvas = engine.scenes.Create("Canvas").Add<Canvas>();
    SceneObject& object = canvas.Object().CreateChild("picture");
    object.Add<RectTransform>().SetSizeDelta({Size, Size});
    object.Add<RawPicture>().SetTexture(figure.target);
    engine.RunFrame();
    // On white this gives 0.5 + (1 - 0.5) * 1 = 1. If the colour were multiplied by the alpha once
    // more, it would be 0.25 + 0.5 = 0.75, a visible grey. The limit of 254 allows for rounding.
    EXPECT_GE(At(stage.rendering.Capture(), 0, 0).r, 254);
}

// One canvas shows a new text in each frame, until the glyph atlas is full. The text on the other canvas must look the
// same in that frame and in the next one, in which it's drawn again.
TEST_F(PictureTest, TextLooksTheSameWhenTheGlyphAtlasIsFull) {
    // Makes a canvas of its own for each text, so a change to one text doesn't by itself cause the
    // other to be rebuilt.
    const auto add = [this](Vector2 place) -> Text& {
        SceneObject& object = engine.scenes.Create("Canvas").Add<Canvas>().Object().CreateChild("text");
        auto& rect = object.Add<RectTransform>();
        rect.SetSizeDelta({Size, Size});
        rect.SetAnchoredPosition(place);
        auto& text = object.Add<Text>();
        text.SetOutline({.color = Red, .width = 7});
        return text;
    };
    add({0, 0}).SetText("The\nball");
    // This text is two image widths to the side, so it fills the atlas without ever being visible
    // in the pictures that are compared.
    Text& outside = add({2 * Size, 0});
    engine.RunFrame();
    const Image before = stage.rendering.Capture();
    const GlyphAtlas& atlas = Ui::Of(engine).glyphs;
    const int generation = atlas.Generation();
    // Each frame needs 20 letters that haven't been used before, so the atlas keeps growing until
    // its generation changes. The upper limit ends the loop after about 1037 frames if that never
    // happens, and the check after the loop then fails.
    for (char16_t letter = u'\u4E00'; atlas.Generation() == generation && letter < u'\u9F00';) {
        std::u16string letters;
        while (letters.size() < 20) letters += letter++;
        outside.SetText(Utils::ToUtf8(letters));
        engine.RunFrame();
    }
    ASSERT_NE(atlas.Generation(), generation);
    // The first picture is from the frame in which the generation changed, and the second is from
    // the frame after it.
    for (const char* frame : {"when the atlas is full", "afterwards"}) {
        const Image seen = stage.rendering.Capture();
        int changed = 0;
        for (size_t i = 0; i < seen.pixels.size(); ++i) {
            const Color32 a = seen.pixels[i], b = before.pixels[i];
            // Adds up the differences of the three colours and counts the pixel if the sum is
            // above 20, so slight differences are accepted.
            changed += std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b) > 20;
        }
        EXPECT_EQ(changed, 0) << frame;
        engine.RunFrame();
    }
}

TEST_F(PictureTest, CameraRendersIntoATextureForAnotherCamera) {
    camera.target = std::make_shared<RenderTexture>("portrait", Size, Size, RenderTexture::Depth::Buffer);
    // The camera sees only layer 0. The square that shows its texture is on layer 1, so the
    // texture is never read while it's being drawn.
    camera.cullingMask = 1u;
    AddSquare(Red, {0, 0.5f, 5});
    auto& picture = AddSquare(Color::White);
    picture.Object().layer = 1;
    picture.materials[0]->SetMainTexture(camera.target);
    auto& screen = engine.scenes.Create("screen").Add<Camera>();
    screen.orthographic = true;
    // The view is 1 unit high, so the square with the picture fills the whole image.
    screen.orthographicSize = 0.5f;
    screen.cullingMask = 2u;
    // This camera must draw after the other one, which has to finish the texture first.
    screen.depth = 1;
    const Image seen = stage.rendering.Capture();
    // The red square covers the upper middle of the first camera's view, from 0 to 1 in y. Red
    // above and blue below also shows that the picture isn't upside down.
    EXPECT_EQ(At(seen, 0, 0.5f), Color32(Red));
    EXPECT_EQ(At(seen, 0, -0.5f), Color32(Blue));
}

TEST_F(PictureTest, MissingTextureIsMagentaAndLoggedOnce) {
    AddSquare(Color::White).materials[0]->SetMainTexture(stage.assets.LoadTexture("textures/NoSuchPicture.png"));
    // The same path is loaded again to check that the failure isn't logged a second time.
    stage.assets.LoadTexture("textures/NoSuchPicture.png");
    const Image seen = stage.rendering.Capture();
    EXPECT_EQ(At(seen, -0.45f, -0.45f), Color32(255, 0, 255));
    // The listener records the message with its placeholder, so the path itself isn't compared.
    EXPECT_THAT(logged, testing::ElementsAre("Cannot load the picture {Path}"));
}

// Checks the encoded bytes directly, on an image with two colours. The width of 300 doesn't fit
// into one byte, so the order of its two bytes is tested too.
TEST(TgaTest, StoresBgraPixelsFromTheBottomRowUp) {
    Image image(300, 2, Color32(Color(1, 0.5f, 0, 1)));
    image.At(0, 1) = Color32(1, 2, 3, 4);
    const std::string bytes = EncodeToTGA(image);
    // The header has 18 bytes, and each of the 300 * 2 = 600 pixels has 4.
    ASSERT_EQ(bytes.size(), 18u + 4 * 600);
    // The length is given because the text contains zero bytes, which would otherwise end it. The
    // width 300 is 0x12C and is stored with the low byte first, as 2C 01.
    EXPECT_EQ(bytes.substr(0, 18), std::string("\0\0\2\0\0\0\0\0\0\0\0\0\x2C\1\2\0\x20\0", 18));
    // The colour (1, 0.5, 0, 1) is stored as blue 0, green 0x80, red 0xFF and alpha 0xFF, with 0.5
    // rounded up to 128.
    EXPECT_EQ(bytes.substr(18, 4), std::string("\0\x80\xFF\xFF", 4));
    // The second row starts after 300 pixels of 4 bytes. Its first pixel (1, 2, 3, 4) is stored
    // with red and blue exchanged.
    EXPECT_EQ(bytes.substr(18 + 4 * 300, 4), "\3\2\1\4");
}

}  // namespace
