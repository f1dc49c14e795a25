#include "ViewsFixture.h"
#include "stage/ui/layout/GridLayout.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "tests/core/logging/LogListener.h"

using namespace Platform;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// A typical view of a screen. Its fields are set by the template from which the screen is created.
struct ScoreView final : public Behaviour {
    Ref<Text> title;
    Ref<Button> close;
    Ref<Picture> badge;
    std::vector<Ref<Text>> set;
    const ViewTemplate* row = nullptr;
    Color color;
    int sets = 3;
    bool complete = false;

    void OnCreated() override { complete = title && close; }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("title", self.title);
        visit("close", self.close);
        visit("badge", self.badge, MayBeMissing);
        visit("set", self.set);
        visit("row", self.row);
        visit("color", self.color);
        visit("sets", self.sets);
    }
};

class ViewTest : public ViewsFixture {
protected:
    ViewTest() { ui.views.types.Add<ScoreView, Button>(); }
};

TEST_F(ViewTest, ConnectsViewFieldsToElements) {
    const ViewTemplate& score = Template("Score", R"(
# The score of a match
Box
  + ScoreView color=#F00 sets=5
  Text #title "Score: 1"
  Row
    Text #set "6"
    Text #set "4"
  Box #leave
    + Button
  template Box #row
    Text "a row"
)");
    EXPECT_THAT(Fault("Box\n  + ScoreView\n"), HasSubstr("Broken.view:2: ScoreView.title: there is no element #title"));
    EXPECT_THROW(score.Create(root.Object()), DataError) << "#close is missing";

    const ViewTemplate& fixed = Template("Fixed", R"(
Box
  + ScoreView color=#F00 sets=5 close=leave
  Text #title "Score: 1"
  Text #set "6"
  Text #set "4"
  Box #leave
    + Button
  template Box #row
    Text "a row"
)");
    auto& view = fixed.Create<ScoreView>(root.Object());
    EXPECT_EQ(view.title->GetText(), "Score: 1");
    EXPECT_EQ(view.set.at(1)->GetText(), "4");
    EXPECT_EQ(view.color, Color(1, 0, 0));
    EXPECT_EQ(view.sets, 5);
    EXPECT_FALSE(view.badge);
    EXPECT_TRUE(view.complete) << "the view's fields must be filled before OnCreated runs";
    EXPECT_EQ(view.Object().Find("a row"), nullptr);
    EXPECT_EQ(view.row->Create(root.Object()).GetInChildren<Text>()->GetText(), "a row");
}

TEST_F(ViewTest, ButtonReactsOnItsWholeArea) {
    const ViewTemplate& view = Template("Offer", R"(
Box
  Column #offer size=400x600
    + Button
    Box height=400 color=#F00 touch=no
    Text "Free"
  Box #resting size=100 touch=no y=-700
    + Button
)");
    std::vector<Button*> buttons;
    view.Create(root.Object()).CollectInChildren(buttons);
    int taps = 0;
    const auto count = [&taps] { ++taps; };
    const Subscription offer = buttons.at(0)->onClick.Add(count), resting = buttons.at(1)->onClick.Add(count);
    Frame();
    for (const Vector2 place : {Vector2{0, 250}, {0, -190}, {190, -290}}) Tap(place);
    EXPECT_EQ(taps, 3) << "taps on the picture, on the text and beside them must count";
    Tap({0, -700});
    EXPECT_EQ(taps, 3) << "an element with touch=no must ignore taps";
}

TEST_F(ViewTest, TemplatesCanUseOtherTemplates) {
    Template("Frame",
             "Box color=#FFF\n  Text #$label \"$text\"\n  Box #holder\n    slot\n  Box #foot height=$foot:20\n");
    const ViewTemplate& screen = Template("Screen", R"(
Box
  + ScoreView
  template Box #row
  Frame #first "Hello" label=title foot=40 color=#00F
    Box #close
      + Button
    Text #set "6"
  Frame #second
)");
    auto& view = screen.Create<ScoreView>(root.Object());
    EXPECT_EQ(view.title->GetText(), "Hello") << "an id passed to a template must be found by the view that uses it";
    SceneObject& first = *view.Object().Find("first");
    EXPECT_EQ(first.Get<Picture>()->GetColor(), Color(0, 0, 1));
    EXPECT_EQ(first.Find("holder")->Children().size(), 2u);
    EXPECT_EQ(first.Find("foot")->Get<RectTransform>()->Size().y, 40);
    SceneObject& second = *view.Object().Find("second");
    EXPECT_EQ(second.Find("foot")->Get<RectTransform>()->Size().y, 20);
    EXPECT_EQ(second.GetInChildren<Text>(), nullptr) << "without an argument, the text must be left out";
}

// The arguments of a view must also apply to the templates inside the view's file. Here, the argument `height` of Rows
// sets the height of the inner template `row`.
TEST_F(ViewTest, InnerTemplateGetsTheArgumentsOfItsFile) {
    Template("Rows",
             "Box\n  + ScoreView close=row\n  Text #title \"Rows\"\n  Text #set \"6\"\n  Box #row\n    + Button\n"
             "  template Box #row height=$height:20\n");
    SceneObject& screen = Template("Screen", "Box\n  Rows #large height=60\n  Rows #small\n").Create(root.Object());
    const auto heightIn = [&](const char* name) {
        return screen.Find(name)->Get<ScoreView>()->row->Create(root.Object()).Get<RectTransform>()->Size().y;
    };
    EXPECT_EQ(heightIn("large"), 60);
    EXPECT_EQ(heightIn("small"), 20);
}

TEST_F(ViewTest, ArgumentsCanBePartsOfValues) {
    Template("Frame", "Box color=$from>$to:#FFF edge=$height,#F00\n  Text \"On\" if=$on\n");
    SceneObject& screen = Template("Screen", R"(
Box
  Frame #full from=#00F to=#0F0 height=12 on
  Frame #plain from=#00F on=no
)")
                              .Create(root.Object());
    const auto& full = *screen.Find("full")->Get<Picture>();
    EXPECT_EQ(full.Edge().height, 12);
    EXPECT_NE(full.Object().GetInChildren<Text>(), nullptr);
    const auto& plain = *screen.Find("plain")->Get<Picture>();
    EXPECT_EQ(plain.Edge().height, 0) << "an attribute must be ignored if one of its arguments is missing";
    EXPECT_EQ(plain.Object().GetInChildren<Text>(), nullptr);
}

TEST_F(ViewTest, CodeCanChooseAStyle) {
    WriteFile(folder / "Look.style",
              "style Tile color=#000 edge=5,#000 height=40 text-shadow=no\n"
              "style Tile.warm color=#F00 text-color=#FF0 text-shadow=0,-3,#000\n");
    Template("Tile", "Box\n  Text \"On\"\n");
    Views& views = *all.back();
    SceneObject& warm = views.Get("Tile.warm").Create(root.Object());
    EXPECT_EQ(warm.Get<Picture>()->GetColor(), Color(1, 0, 0));

    SceneObject& tile = views.Get("Tile").Create(root.Object());
    tile.Get<RectTransform>()->SetSize({70, 70});
    views.Repaint(tile, "Tile.warm");
    EXPECT_EQ(tile.Get<Picture>()->GetColor(), Color(1, 0, 0));
    EXPECT_EQ(tile.Get<Picture>()->Edge().height, 5);
    const Text& text = *tile.GetInChildren<Text>();
    EXPECT_EQ(text.GetColor(), Color(1, 1, 0));
    EXPECT_EQ(text.Shadow().offset.y, -3);
    EXPECT_EQ(tile.Get<RectTransform>()->Size().y, 70) << "repainting must not change the layout";
    views.Repaint(tile, "Tile");
    EXPECT_EQ(text.Shadow().color, Color::Clear);
}

TEST_F(ViewTest, WideWindowHasALayoutOfItsOwn) {
    stage.screen.Set(1000, 2000, 96);
    const ViewTemplate& screen = Template("Side", R"(
Box
  Text #title left=10 width=100 font=40 wide-left=no wide-right=30 wide-font=60
  Box #decoration wide-hidden
  Box #page wide-left=30 hidden
  Grid #cards columns=1 cell=50 wide-bottom=150
)");
    const auto expect = [](SceneObject& view, bool wide) {
        const auto& title = *view.Find("title")->Get<RectTransform>();
        EXPECT_EQ(title.AnchorMin().x, wide ? 1 : 0);
        EXPECT_EQ(title.OffsetMin().x, wide ? -130 : 10);
        EXPECT_EQ(title.Object().Get<Text>()->Settings().fontSize, wide ? 60 : 40);
        EXPECT_EQ(view.Find("decoration")->IsActive(), !wide);
    };
    SceneObject& made = screen.Create(root.Object());
    expect(made, false);
    made.Find("page")->SetActive(true);
    made.Find("cards")->Get<GridLayout>()->SetColumns(2);
    stage.screen.Set(2000, 1000, 96);
    expect(made, true);
    EXPECT_TRUE(made.Find("page")->IsActive()) << "the page has been shown meanwhile";
    EXPECT_EQ(made.Find("cards")->Get<GridLayout>()->Columns(), 2)
        << "code has changed the number of columns meanwhile";
    expect(screen.Create(root.Object()), true);
    stage.screen.Set(1000, 2000, 96);
    expect(made, false);
}

TEST_F(ViewTest, PlacesElementsWithinTheirParent) {
    struct Case {
        const char* attributes;
        Rect place;  // from the lower left corner of a parent of 1000 x 2000
    };
    for (const Case& test :
         {Case{"", {0, 0, 1000, 2000}}, Case{"left=10 right=20 top=30 height=40", {10, 1930, 970, 40}},
          Case{"size=100x50", {450, 975, 100, 50}}, Case{"size=100 x=10 y=-20", {460, 930, 100, 100}},
          Case{"right=10 width=50 bottom=0 height=50", {940, 0, 50, 50}},
          Case{"left=50% width=25%+10 top=0 height=10%", {500, 1800, 260, 200}},
          Case{"left=50%+30", {530, 0, 470, 2000}}}) {
        SceneObject& box =
            *Template("Place", std::string("Box\n  Box #box ") + test.attributes).Create(root.Object()).Find("box");
        const auto& rect = *box.Get<RectTransform>();
        const Vector3 at = box.transform.localPosition;
        const Rect place = rect.LocalRect();
        EXPECT_EQ((Rect{at.x + place.x + 500, at.y + place.y + 1000, place.width, place.height}), test.place)
            << test.attributes;
    }
}

TEST_F(ViewTest, ErrorsNameTheFileAndLine) {
    for (const auto& [text, fault] : std::vector<std::pair<std::string, std::string>>{
             {"Box\n  Txt \"a\"\n", "Broken.view:2: there is no element or view Txt"},
             {"Box\n\n  Text colour=#FFF\n", "Broken.view:3: Text has no attribute \"colour\""},
             {"Text font=big\n", "Broken.view:1: font=big: expected a number"},
             {"Text color=orangge\n", "Broken.view:1: color=orangge: expected a colour"},
             {"Text.huge\n", "Broken.view:1: there is no style .huge"},
             {"Text \"no end\n", "Broken.view:1: the text has no closing quote"},
             {"Box\n  + Wings\n", "Broken.view:2: there is no behaviour Wings"},
             {"Box\n  Box #bar\n  + Slider fill=bar value=much\n",
              "Broken.view:3: Slider.value=much: expected a number"},
             {"Box\n  + Slider speed=3\n", "Broken.view:2: Slider has no field speed"},
             {"Box\n  Text #mark\n  + TextField label=mark caret=mark placeholder=gone\n",
              "Broken.view:3: TextField.placeholder: there is no element #gone"},
             {"Box\nBox\n", "Broken.view:2: a view can have only one root element"},
             {"Broken\n", "the view Broken uses itself"}}) {
        EXPECT_THAT(Fault(text), HasSubstr(fault));
    }
    EXPECT_EQ(root.Object().Children().size(), 1u) << "broken views must leave nothing but the camera";
}

TEST_F(ViewTest, MissingPictureIsReplacedAndLoggedOnce) {
    std::vector<std::string> logged;
    const LogListener listener(logged);
    const ViewTemplate& view = Template("Gone", "Picture \"gone\"");
    view.Create(root.Object());
    auto& picture = *view.Create(root.Object()).Get<Picture>();
    EXPECT_THAT(logged, ElementsAre("Cannot load the picture {Path}"));
    EXPECT_GT(picture.GetSprite()->texture->Width(), 0);
}

}  // namespace
