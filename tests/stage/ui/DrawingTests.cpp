// Checks the meshes that UI elements pass to the canvas.

#include "ViewsFixture.h"
#include "stage/particles/ParticleGraphic.h"
#include "stage/rendering/RecordedGraphics.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/text/GlyphAtlas.h"
#include "stage/ui/text/Text.h"

using namespace Platform;

namespace {

constexpr Color Red{1, 0, 0}, Green{0, 1, 0}, Navy{0, 0, 0.5f};

class DrawingTest : public ViewsFixture {
protected:
    template <class T>
    T& Make(const std::string& line) {
        T& graphic = *Template("View" + std::to_string(all.size()), line).Create(root.Object()).Get<T>();
        Frame();
        return graphic;
    }
    // Returns how many of the graphic's vertices have this colour.
    size_t Count(Graphic& graphic, Color32 color) {
        return static_cast<size_t>(std::ranges::count(graphic.GetMesh(canvas).vertices, color, &Vertex::color));
    }
};

struct Paint final : UiBehaviour, IMeshModifier {
    void ModifyMesh(UiMesh& mesh) override {
        for (Vertex& vertex : mesh.vertices) vertex.color = Green;
    }
};

TEST_F(DrawingTest, ModifiersDoNotChangeOutlinesAndShadows) {
    auto& text = Make<Text>("Text \"6\" outline=4,#000080 shadow=0,-4,#F00");
    auto& box = Make<Picture>("Box size=100 radius=20 edge=10,#000080 shadow=0,-4,9,#F00");
    for (Graphic* graphic : {static_cast<Graphic*>(&text), static_cast<Graphic*>(&box)}) {
        graphic->Object().Add<Paint>();
        graphic->MarkMesh();
        EXPECT_GT(Count(*graphic, Green), 0u);
        EXPECT_GT(Count(*graphic, Navy), 0u);
        EXPECT_GT(Count(*graphic, Red), 0u);
        EXPECT_EQ(Count(*graphic, Color::White), 0u);
    }
}

TEST_F(DrawingTest, TextGradientSpansTheCapitalsOfEachLine) {
    auto& text = Make<Text>("Text \"I\\nI\" font=100 color=#F00>#0F0 outline=5,#000080");
    std::vector<float> tops, feet;
    for (const Vertex& vertex : text.GetMesh(canvas).vertices) {
        if (vertex.color == Color32(Red)) tops.push_back(vertex.position.y);
        if (vertex.color == Color32(Green)) feet.push_back(vertex.position.y);
    }
    // Each line has its own gradient, so both colours must appear in both lines.
    const float line = text.PreferredHeight() / 2.0f;
    ASSERT_FALSE(tops.empty() || feet.empty());
    EXPECT_NEAR(std::ranges::max(tops) - std::ranges::min(tops), line, line * 0.3f);
    const float around = 100.0f * GlyphAtlas::Reach;  // the margin around a glyph's image
    EXPECT_NEAR(std::ranges::min(tops) - std::ranges::min(feet), 72.0f + around, 3.0f)
        << "the gradient must be as high as a capital letter";
    EXPECT_GT(Count(text, Navy), 0u) << "the outline must keep its colour";
}

TEST_F(DrawingTest, SelectedTextIsStillDrawnAsText) {
    Text& text = *Add<Text>(root, "text", {900, 900}).Object().Get<Text>();
    text.SetFontSize(200);
    text.SetText("We play every evening at seven");
    text.Mark(0, 7, Navy);
    Frame();
    DrawList list;
    canvas.Draw(list, *canvas.camera);
    EXPECT_NE(list.Sort({}).at(0)->material, ui.materials.colors.get());
}

TEST_F(DrawingTest, LightAndShadeDoNotDependOnTheColour) {
    auto& box = Make<Picture>("Box size=100 color=#F00 light=#FFF shade=#00F");
    const Rect place = box.GetRect().LocalRect();
    for (const Vertex& vertex : box.GetMesh(canvas).vertices) {
        const bool above = vertex.position.y == place.YMax(), below = vertex.position.y == place.YMin();
        if (above || below) {
            EXPECT_EQ(vertex.color, above ? Color32(255, 255, 255) : Color32(0, 0, 255));
        }
    }
    box.SetColor(Green);
    EXPECT_GT(Count(box, Color32(255, 255, 255)), 0u);
}

TEST_F(DrawingTest, ElementsWithoutContentAreCreatedInactive) {
    for (const char* text : {"Text \"$text\"", "Picture \"$text\"", "Box if=$price"}) {
        SceneObject& object = Template("Empty" + std::to_string(all.size()), text).Create(root.Object());
        EXPECT_FALSE(object.IsActive()) << text;
    }
    Frame();
}

TEST_F(DrawingTest, PicturesOnAPageKeepTheirMarginsInMipmaps) {
    constexpr int Size = 24, Copies = 3;
    Texture page("page", 128, 128, Copies);
    const std::vector<Color32> red(Size * Size, Color32(Red));
    page.Write(8, 16, Size, Size, red.data());
    ASSERT_EQ(page.Levels().size(), Copies + 1u);
    // The smallest mipmap has 16 x 16 pixels. The picture covers 3 x 3 of them.
    const std::vector<uint8_t>& smallest = page.Levels().back();
    const auto alpha = [&](size_t x, size_t y) { return smallest[(y * 16 + x) * 4 + 3]; };
    EXPECT_EQ(alpha(1, 2), 255);
    EXPECT_EQ(alpha(3, 4), 255);
    EXPECT_EQ(alpha(0, 2), 0);
    EXPECT_EQ(alpha(4, 4), 0);

    Image edge(2, 2, Color32(255, 0, 0, 0));
    edge.At(0, 0) = Color32(0, 255, 0, 255);
    EXPECT_EQ(Halve(edge).At(0, 0), Color32(0, 255, 0, 64)) << "transparent pixels must not affect the colour";
}

TEST_F(DrawingTest, ParticlesRiseAtTheirSpeed) {
    auto settings = std::make_shared<ParticleSettings>();
    settings->burst = 5;
    settings->speed = {1, 1};
    settings->color = Gradient(Red, Red);
    Add<Picture>(root, "behind");
    SceneObject& object = root.Object().CreateChild("particles");
    auto& particles = object.Add<ParticleGraphic>(settings);
    Add<Picture>(root, "before");
    particles.Play();
    for (int i = 0; i < 2; ++i) Frame(0.25f);
    EXPECT_NEAR(particles.GetMesh(canvas).Bounds().Center().y, 50.0f, 1.0f)
        << "particles must rise by one metre per second";
    bool finished = false;
    const auto end = particles.onFinished.Add([&] { finished = true; });
    for (int i = 0; i < 2; ++i) Frame(0.3f);
    EXPECT_TRUE(finished);
}

TEST_F(DrawingTest, CanvasIsRebuiltOnlyForVisibleChanges) {
    auto& box = Make<Picture>("Box size=100 color=#F00 alpha=1");
    Make<Picture>("Box size=100 color=#F00");
    const auto changesWhenItMoves = [&] {
        const auto version = [&] {
            DrawList list;
            canvas.Draw(list, *canvas.camera);
            return list.Sort({}).at(0)->mesh->Version();
        };
        const uint32_t before = version();
        box.GetRect().SetAnchoredPosition(box.GetRect().AnchoredPosition() + Vector2{10, 0});
        Frame();
        return version() != before;
    };
    EXPECT_TRUE(changesWhenItMoves());
    box.GetRect().GetGroup()->alpha = 0.0f;
    Frame();
    EXPECT_FALSE(changesWhenItMoves());
}

TEST_F(DrawingTest, HiddenElementFitsTheResizedWindow) {
    auto& box = Make<Picture>("Box color=#F00");
    Frame();
    box.Object().SetActive(false);
    stage.screen.Set(2000, 1000, Screen::UsualDpi);
    Frame();
    box.Object().SetActive(true);
    Frame();
    EXPECT_EQ(box.MeshBounds(), (Rect{-1000, -500, 2000, 1000}));
}

TEST_F(DrawingTest, ShapesStaySharpInALargerWindow) {
    root.Object().Add<CanvasScaler>();
    auto& shown = Make<Picture>("Box size=100 radius=20");
    auto& hidden = Make<Picture>("Box size=100 radius=20");
    const Rect before = shown.MeshBounds();
    hidden.Object().SetActive(false);
    Frame();
    stage.screen.Set(4 * stage.screen.Width(), 4 * stage.screen.Height(), Screen::UsualDpi);
    Frame();
    hidden.Object().SetActive(true);
    Frame();
    EXPECT_LT(shown.MeshBounds().width, before.width)
        << "the soft edge must be narrower, because pixels are smaller now";
    EXPECT_EQ(hidden.MeshBounds(), shown.MeshBounds());
}

TEST_F(DrawingTest, CanvasCameraDrawsOnlyItsOwnObjects) {
    Canvas& popup = engine.scenes.Create("Popup").Add<Canvas>();
    struct Model final : Renderer {
        void Draw(DrawList&, const Camera& camera) override { seenBy.push_back(&camera); }
        std::vector<const Camera*> seenBy;
    };
    SceneObject& object = root.Object().CreateChild("model");
    object.layer = Canvas::Layer;
    auto& model = object.Add<Model>();
    Frame();
    EXPECT_THAT(model.seenBy, testing::ElementsAre(canvas.camera.Get()));
    EXPECT_TRUE(popup.camera);
}

}  // namespace
