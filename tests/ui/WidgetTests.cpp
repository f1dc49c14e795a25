#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>
#include <numeric>

#include "core/bundles/AssetFolder.h"
#include "stage/rendering/MeshRenderer.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/drawing/TouchArea.h"
#include "stage/ui/layout/LayoutElement.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/ui/ScriptedPlayer.h"
#include "ui/data/UIConstants.h"
#include "ui/data/UIProfileStatsEntry.h"
#include "ui/graphics/UICustomGradient.h"
#include "ui/graphics/UICustomRotatedGradient.h"
#include "ui/graphics/UIPolygonPoints.h"
#include "ui/graphics/UIShadowMaterialHandler.h"
#include "ui/views/Framework.h"
#include "ui/widgets/AnimatorWidgets.h"
#include "ui/widgets/CurrencyAnimationController.h"
#include "ui/widgets/IncrementController.h"
#include "ui/widgets/PaginatorController.h"
#include "ui/widgets/UIAdjustableWindow.h"
#include "ui/widgets/UIAnimatedButton.h"
#include "ui/widgets/UIClickHide.h"
#include "ui/widgets/UICollectionView.h"
#include "ui/widgets/UIFlexVerticalLayoutGroup.h"
#include "ui/widgets/UISafeArea.h"

using namespace Platform;
using testing::ElementsAre;

namespace {

class WidgetTest : public testing::Test {
protected:
    WidgetTest() {
        Write("Look.style", "");
        screen.Add<Canvas>();
    }

    void Write(const std::string& file, const std::string& text) { std::ofstream(folder / file) << text; }
    const ViewTemplate& Template(const std::string& text) {
        Write("Part.view", text);
        views.reset();
        assets.emplace(std::make_shared<Marrowvale::AssetFolder>(folder.path));
        views.emplace(*assets, Ui::Of(player.engine).sprites);
        views->types.Add<UICollectionViewCell>();
        return views->Get("Part");
    }
    RectTransform& AddBox(const std::string& name, Vector2 size) {
        auto& rect = screen.CreateChild(name).Add<RectTransform>();
        rect.SetSize(size);
        return rect;
    }

    const TemporaryFolder folder;
    ScriptedPlayer player;
    SceneObject& screen = player.engine.scenes.Create("screen");
    std::optional<StageAssets> assets;
    std::optional<Views> views;
};

TEST_F(WidgetTest, AWindowMakesRoomForTheKeyboard) {
    RectTransform& window = AddBox("window", {400, 300});
    window.Object().Add<UIAdjustableWindow>();
    const float below = (static_cast<float>(player.stage.screen.Height()) - 300.0f) * 0.5f;
    const std::pair<float, float> Lifts[] = {{-10.0f, 0.0f}, {50.0f, 130.0f}, {400.0f, 300.0f}, {-below, 0.0f}};
    for (const auto& [covered, lifted] : Lifts) {
        player.stage.device.SetKeyboardHeight(below + covered);
        player.See();
        EXPECT_NEAR(window.AnchoredPosition().y, lifted, 0.1f) << covered;
    }
}

TEST_F(WidgetTest, ButtonShrinksWhilePressed) {
    std::vector<Audio::ButtonAudioType> heard;
    Marrowvale::UI::Framework::Of(player.engine).playButtonSound = [&](Audio::ButtonAudioType type) {
        heard.push_back(type);
    };
    SceneObject& object = AddBox("play", {400, 100}).Object();
    object.Add<TouchArea>();
    auto& button = object.Add<UIAnimatedButton>();
    button.soundType = Audio::ButtonAudioType::Play;
    button.scaleAxisY = false;
    player.See();

    PointerEvent event;
    const Vector3 &scale = object.transform.localScale, pressed{0.95f, 1.0f, 1.0f};
    button.OnPointerDown(event);
    player.See(0.2);
    EXPECT_EQ(scale, pressed);
    button.OnPointerUp(event);
    player.See(0.05);
    EXPECT_NE(scale, Vector3::One);
    button.OnPointerDown(event);
    player.See(0.2);
    EXPECT_EQ(scale, pressed) << "quick presses must not shrink the button further";
    button.OnPointerUp(event);
    button.OnPointerClick(event);
    button.SetInteractable(false);
    button.OnPointerDown(event);
    button.OnPointerClick(event);
    player.See(0.2);
    EXPECT_EQ(scale, Vector3::One);
    EXPECT_THAT(heard, ElementsAre(Audio::ButtonAudioType::Play));

    button.SetInteractable(true);
    button.OnPointerDown(event);
    player.See(0.2);
    object.SetActive(false);
    button.OnPointerUp(event);
    object.SetActive(true);
    player.See(0.2);
    EXPECT_EQ(scale, Vector3::One) << "a button that was hidden while pressed must have its full size again";

    const auto grow = [&](float size) { object.transform.localScale = Vector3::One * size; };
    player.engine.tweens.FromTo(0.0f, 1.0f, 0.3f, grow).SetObject(object);
    player.See(0.25);
    button.OnPointerDown(event);
    button.OnPointerUp(event);
    player.See(0.2);
    EXPECT_EQ(scale, Vector3::One) << "a button that was touched while it appeared must reach its full size";
}

TEST_F(WidgetTest, PanelClosesOnATouchElsewhere) {
    SceneObject& panel = AddBox("panel", {400, 400}).Object();
    panel.CreateChild("button").Add<TouchArea>();
    panel.Add<UIClickHide>();
    player.See();
    const Vector2 middle{270, 585};
    player.Swipe(middle, middle);
    EXPECT_TRUE(panel.IsActive());
    player.Swipe({5, 5}, {5, 5});
    EXPECT_FALSE(panel.IsActive());

    RectTransform& button = AddBox("button", {100, 100});
    button.SetAnchoredPosition({0, 300});
    button.Object().Add<TouchArea>();
    const auto opened = button.Object().Add<Button>().onClick.Add([&panel] { panel.SetActive(!panel.IsActive()); });
    player.See();
    const Vector2 above{middle.x, middle.y + 300};
    player.Swipe(above, above);
    EXPECT_TRUE(panel.IsActive()) << "the tap that opens the panel must not close it again";
    panel.Get<UIClickHide>()->opener = &button.Object();
    player.See(0.5);
    player.Swipe(above, above);
    EXPECT_FALSE(panel.IsActive()) << "a second tap on the opener must close the panel";
}

TEST_F(WidgetTest, PageDotsFollowTheSelectedPage) {
    auto& paginator = AddBox("dots", {600, 50}).Object().Add<Metagame::PaginatorController>();
    paginator.marker = &Template("Picture size=20");
    paginator.SetTotalAmount(10, 0);
    const auto sizes = [&] {
        std::string seen;
        for (const auto& dot : paginator.Object().Children()) {
            seen +=
                dot->IsActive() ? std::to_string(Mathf::RoundToInt(dot->transform.localScale.x * 10.0f)) + " " : "- ";
        }
        return seen;
    };
    EXPECT_EQ(sizes(), "12 10 10 5 2 - - - - - ");
    paginator.UpdateCurrentActive(4);
    EXPECT_EQ(sizes(), "2 5 10 10 12 5 2 - - - ");
    paginator.UpdateCurrentActive(3);
    EXPECT_EQ(sizes(), "2 5 10 12 10 5 2 - - - ");
    paginator.UpdateCurrentActive(10);
    paginator.UpdateCurrentActive(0);
    EXPECT_EQ(sizes(), "12 10 10 5 2 - - - - - ");
}

struct Cards : IUICollectionViewDelegate {
    int GetNumberOfItems(const UICollectionView&) override { return count; }
    Vector2 GetCellViewSize(const UICollectionView&) override { return {247.5f, 363.0f}; }
    UICollectionViewCell& CellForItemAtIndex(UICollectionView& view, int) override { return view.GetCellView(*cell); }
    const ViewTemplate* cell = nullptr;
    int count = 100;
};

TEST_F(WidgetTest, GridCreatesOnlyVisibleCells) {
    Cards cards;
    cards.cell = &Template("Box\n  + UICollectionViewCell");
    auto& rect = AddBox("grid", {1000, 800});
    auto& area = rect.Object().Add<ScrollArea>();
    area.content = &rect.Object().CreateChild("content").Add<RectTransform>();
    auto& grid = rect.Object().Add<UICollectionView>();
    grid.SetDelegate(cards);
    // Returns four numbers: the indices of the first and the last visible cell, the number of visible cells, and the
    // number of all cells.
    const auto shown = [&] {
        std::vector<UICollectionViewCell*> cells, active;
        area.content->Object().CollectInChildren(cells, true);
        area.content->Object().CollectInChildren(active);
        const auto [first, last] = std::ranges::minmax(active, {}, &UICollectionViewCell::dataIndex);
        return std::vector{first->dataIndex, last->dataIndex, static_cast<int>(active.size()),
                           static_cast<int>(cells.size())};
    };
    grid.ReloadData();
    EXPECT_THAT(shown(), ElementsAre(0, 11, 12, 12));
    EXPECT_EQ(area.content->Size().y, 363.0f * 25);
    area.SetOffset({0, 363});
    EXPECT_THAT(shown(), ElementsAre(4, 15, 12, 12));
    area.SetOffset({0, 363 * 20});
    EXPECT_THAT(shown(), ElementsAre(80, 91, 12, 12)) << "a jump must reuse all cells";
    cards.count = 6;
    grid.ReloadData();
    EXPECT_THAT(shown(), ElementsAre(0, 5, 6, 12)) << "a shorter list must hide the remaining cells";
}

TEST_F(WidgetTest, AnimatedCoinsAddUpToTheAmount) {
    struct {
        int amount;
        std::vector<int> units;
    } const cases[] = {{7, {1, 1, 1, 1, 1, 1, 1}}, {25, {2, 3, 2, 3, 2, 3, 2, 3, 2, 3}}, {0, {}}};
    for (const auto& [amount, units] : cases) {
        auto& coins = player.engine.scenes.Create("coins");
        coins.Add<Canvas>();
        auto& run = coins.Add<Metagame::CurrencyAnimationController>();
        run.coin = &Template("Picture size=60");
        std::vector<int> arrived;
        int completed = 0;
        run.Setup(amount, {0, 0}, {300, 900}, [&](int count, Vector2 place) {
            EXPECT_NEAR(place.y, 900.0f, 0.01f);
            arrived.push_back(count);
        });
        run.SetCompletionCallback([&] { ++completed; });
        run.SetDelay(0.4f);
        run.RunCoins();
        if (amount == 7) {
            EXPECT_NEAR(run.GetAnimationTimeLeft(), 0.4f + 6.0f / 7.0f + 1.5f, 0.001f);
        }
        player.See(3.0);
        EXPECT_EQ(arrived, units);
        EXPECT_EQ(completed, amount > 0);
        EXPECT_EQ(run.GetAnimationTimeLeft(), 0.0f);
    }
}

TEST_F(WidgetTest, PulseReturnsToTheOriginalSize) {
    SceneObject& label = AddBox("label", {100, 100}).Object();
    auto& pulse = label.Add<Metagame::IncrementController>();
    pulse.texts = {&label.Add<Picture>()};
    const float& scale = label.transform.localScale.x;
    pulse.StartPlaying();
    player.See(0.55);
    EXPECT_NEAR(scale, 1.2f, 0.03f);
    pulse.StartPlaying();
    player.See(0.55);
    EXPECT_NEAR(scale, 1.2f, 0.03f) << "restarting the pulse must not make it stronger";
    pulse.StopPlaying();
    player.See(0.2);
    EXPECT_EQ(scale, 1.0f);
}

UiMesh Square() {
    UiMesh mesh;
    mesh.AddQuad({-50, -50, 100, 100}, Rect::MinMax(UiMesh::NoPicture, UiMesh::NoPicture), Color::White);
    return mesh;
}

TEST_F(WidgetTest, GradientsColourVerticesByPosition) {
    SceneObject& object = AddBox("card", {100, 100}).Object();
    UiMesh plain = Square();
    auto& twoColours = object.Add<UICustomGradient>();
    twoColours.offset = 0.5f;
    twoColours.ModifyMesh(plain);
    for (const Vertex& vertex : plain.vertices) EXPECT_EQ(vertex.color.r, vertex.position.y > 0 ? 128 : 0);

    auto& rotated = object.Add<UICustomRotatedGradient>();
    const Color red{1, 0, 0}, green{0, 1, 0}, blue{0, 0, 1};
    rotated.SetGradient(Gradient({{0, red}, {0.5f, green}, {1, blue}}, {{0, 1}}));
    UiMesh bands = Square();
    for (Vertex& vertex : bands.vertices) vertex.position.x += 300.0f;  // moves the mesh away from its pivot
    rotated.ModifyMesh(bands);
    float area = 0.0f;
    for (size_t i = 0; i < bands.indices.size(); i += 3) {
        const Vector3 a = bands.vertices[bands.indices[i]].position, b = bands.vertices[bands.indices[i + 1]].position,
                      c = bands.vertices[bands.indices[i + 2]].position;
        area += std::abs(Cross(b - a, c - a).z) / 2.0f;
    }
    EXPECT_NEAR(area, 10000.0f, 0.1f) << "the area must stay the same";
    for (const uint32_t index : bands.indices) {
        const Vertex& vertex = bands.vertices[index];
        if (vertex.position.x == 300.0f) {
            EXPECT_EQ(vertex.color, Color32(green));
        }
        if (vertex.position.x == 250.0f) {
            EXPECT_EQ(vertex.color, Color32(red));
        }
    }
}

TEST_F(WidgetTest, TemplatesCanDefineGradientsAndShapes) {
    const ViewTemplate& part = Template(R"(Box
  Box #sunset size=100 color=#FFF
    + UICustomRotatedGradient colors=#F00>#0F0>#00F angle=90
  Box #roof size=100
    + UIPolygonPoints points="0,0 100,0 50,80"
)");
    views->types = Marrowvale::UI::Framework::Of(player.engine).Views().types;
    SceneObject& made = part.Create(screen);
    EXPECT_EQ(made.Find("sunset")->Get<UICustomRotatedGradient>()->Gradient().Colors().size(), 3u);
    player.See();
    const Canvas& canvas = *screen.Get<Canvas>();
    EXPECT_EQ(made.Find("roof")->Get<UIPolygonPoints>()->GetMesh(canvas).indices.size(), 3u);
    const ViewTemplate& wrong = Template("Box\n  + UIPolygonPoints points=high\n");
    views->types = Marrowvale::UI::Framework::Of(player.engine).Views().types;
    EXPECT_THROW(wrong.Create(screen), DataError);
}

TEST_F(WidgetTest, ShadowMaterialCanBeToggled) {
    auto& renderer = player.engine.scenes.Create("racket").Add<MeshRenderer>(std::make_shared<Mesh>("racket"), nullptr);
    const auto material = [&](const char* name) {
        auto made = player.stage.assets.CreateMaterial("Unlit");
        made->name = name;
        return made;
    };
    renderer.materials = {material("racket"), material("shadow")};
    const auto names = [&] {
        std::string all;
        for (const auto& one : renderer.materials) all += one->name + " ";
        return all;
    };
    UIShadowMaterialHandler shadow(renderer);
    shadow.ToggleMaterials(false);
    EXPECT_EQ(names(), "racket ");
    shadow.SetMeshMaterial(material("gold"));
    EXPECT_EQ(names(), "racket ");
    shadow.ToggleMaterials(true);
    EXPECT_EQ(names(), "gold shadow ");
}

TEST_F(WidgetTest, EmoticonNumberStartsItsAnimation) {
    Write("Emoji.clips.json", R"({ "Cry": { "length": 0.2, "tracks": [] } })");
    Write("Emoji.json", R"({
        "clips": "Emoji", "parameters": { "2": 0 }, "triggers": ["2"],
        "layers": [{ "name": "Base", "states": [{ "name": "Rest" }, { "name": "Cry", "clip": "Cry" }], "transitions": [
            { "from": "Rest", "to": "Cry", "when": ["2"], "seconds": 0 },
            { "from": "Cry", "to": "Rest", "when": [], "after": 1, "seconds": 0 }] }]
    })");
    SceneObject& object = AddBox("emoticon", {100, 100}).Object();
    const auto& animator =
        object.Add<Animator>(AnimatorController::Load(Marrowvale::AssetFolder(folder.path), "Emoji"));
    auto& emoticon = object.Add<Social::EmoticonItemView>();
    int left = 0;
    object.Add<EndCallbackController>(AnimatorId("Cry")).SetStateExitCallback([&] { ++left; });
    object.SetActive(false);
    emoticon.SetTrigger(2);
    object.SetActive(true);
    player.See();
    EXPECT_EQ(animator.CurrentState(), AnimatorId("Cry"));
    player.See(0.5);
    emoticon.SetTrigger(2);
    player.See(0.5);
    EXPECT_EQ(left, 1) << "each callback must be called only once";
}

TEST_F(WidgetTest, PolygonIsDrawnAsATriangleFan) {
    auto& polygon = AddBox("chart", {100, 100}).Object().Add<UIPolygonPoints>();
    polygon.DrawPolygon({{0, 0}, {0, 10}, {10, 10}, {10, 0}});
    EXPECT_THAT(polygon.GetMesh(*screen.Get<Canvas>()).indices, ElementsAre(0, 1, 2, 0, 2, 3));
}

TEST_F(WidgetTest, AColumnScalesItsChildrenToItsWidth) {
    RectTransform& column = AddBox("column", {400, 600});
    column.Object().Add<UIFlexVerticalLayoutGroup>().SetSpacing({0, 10});
    std::vector<RectTransform*> rows;
    for (const float width : {200.0f, 100.0f}) {
        rows.push_back(&column.Object().CreateChild("row").Add<RectTransform>());
        rows.back()->Object().Add<LayoutElement>().SetFixed({width, 50});
    }
    player.See();
    const auto whole = column.WorldCorners(), first = rows[0]->WorldCorners(), second = rows[1]->WorldCorners();
    EXPECT_FLOAT_EQ(first[0].x, whole[0].x);
    EXPECT_FLOAT_EQ(first[2].x, whole[2].x);
    const float height = first[2].y - first[0].y;
    EXPECT_FLOAT_EQ(height, (whole[2].x - whole[0].x) / 4.0f);
    EXPECT_FLOAT_EQ(first[2].y - second[2].y, height * 1.2f) << "the gap must be scaled, too";
}

TEST_F(WidgetTest, EdgesMoveIntoTheSafeArea) {
    player.stage.screen.Set(1080, 2340, 400);
    player.stage.screen.SetSafeArea({0, 60, 1080, 2220});
    auto& rect = AddBox("panel", {});
    rect.SetAnchors({0, 0}, {1, 1});
    rect.SetOffsets({5, 5}, {-5, -5});
    auto& area = rect.Object().Add<UISafeArea>();
    area.top = {.enabled = true, .most = 40.0f};
    area.bottom = {.enabled = true, .reverse = true};
    player.stage.screen.SetSafeArea({0, 60, 1080, 2219});
    area.Refresh();
    EXPECT_EQ(rect.OffsetMax(), Vector2(-5, -40));
    EXPECT_EQ(rect.OffsetMin(), Vector2(5, -60));
}

}  // namespace
