#include "ViewsFixture.h"
#include "stage/ui/drawing/TouchArea.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/RowList.h"

using namespace Platform;
using testing::ElementsAre;

namespace {

// A list that is 300 units high. Its rows are 100 units high, but every tenth row is 200 units high.
class RowListTest : public ViewsFixture, protected IRowListSource {
protected:
    RowListTest() {
        RectTransform& rect = Add<RowList>(root, "list", {400, 300});
        list = rect.Object().Get<RowList>();
        list->Area().content = &Add(rect, "content");
        list->SetSource(*this);
        Frame();
    }

    int RowCount(const RowList&) override { return count; }
    float RowSize(const RowList&, int index) override { return index % 10 == 9 ? 200.0f : 100.0f; }
    SceneObject& RowView(RowList& asking, int index) override {
        SceneObject& view = asking.Take(row);
        view.name = std::to_string(index);
        return view;
    }
    // Returns the visible rows from top to bottom. Each row comes with its distance from the top of the list.
    std::vector<std::pair<std::string, float>> Shown() const {
        std::vector<std::pair<std::string, float>> shown;
        const RectTransform& content = *list->Area().content;
        for (int i = list->FirstVisible(); i >= 0 && i <= list->LastVisible(); ++i) {
            const SceneObject* view = list->ViewOf(i);
            if (!view || !view->IsActive()) continue;
            const float up = content.Object().transform.localPosition.y + view->transform.localPosition.y +
                             view->Get<RectTransform>()->LocalRect().YMax();
            shown.emplace_back(view->name, 150 - up);
        }
        return shown;
    }
    size_t Views() const { return list->Area().content->Object().Children().size(); }

    int count = 100;
    const ViewTemplate& row = Template("Row", "Box");
    RowList* list = nullptr;
};

TEST_F(RowListTest, CreatesViewsOnlyForVisibleRows) {
    list->Reload();
    EXPECT_THAT(Shown(), ElementsAre(std::pair("0", 0), std::pair("1", 100), std::pair("2", 200)));
    EXPECT_EQ(list->ScrollSize(), 100 * 100 + 10 * 100 - 300);
    for (float at = 0; at < 5000; at += 37) list->SetScrollPosition(at);
    list->SetScrollPosition(850);
    EXPECT_THAT(Shown(), ElementsAre(std::pair("8", -50), std::pair("9", 50), std::pair("10", 250)));
    EXPECT_LE(Views(), 5u) << "views must be reused";
    EXPECT_EQ(list->ViewOf(3), nullptr);
    EXPECT_EQ(list->IndexAt(1000), 9);
}

TEST_F(RowListTest, ReloadsOnceItHasASource) {
    auto& other = *Add<RowList>(root, "other", {400, 300}).Object().Get<RowList>();
    other.Area().content = &Add(other.GetRect(), "content");
    other.Reload();
    EXPECT_EQ(other.Count(), 0);
    other.SetSource(*this);
    EXPECT_EQ(other.Count(), count);
}

TEST_F(RowListTest, ReloadsAtTheStartOrTheCurrentPosition) {
    list->Reload(0.5f);
    EXPECT_EQ(list->ScrollPosition(), list->ScrollSize() / 2);
    list->SetScrollPosition(400);
    count = 50;
    list->ReloadInPlace();
    EXPECT_EQ(list->ScrollPosition(), 400);
    list->SetScrollPosition(-30);
    list->ReloadInPlace();
    EXPECT_EQ(list->ScrollPosition(), -30) << "a list dragged beyond its beginning must stay there";
    list->SetScrollPosition(400);
    count = 5;
    list->ReloadInPlace();
    EXPECT_EQ(list->ScrollPosition(), 200) << "the list must move back to its last rows";
    count = 1;
    list->Reload();
    EXPECT_THAT(Shown(), ElementsAre(std::pair("0", 0))) << "no other row may stay visible";
    count = 0;
    list->Reload();
    EXPECT_THAT(Shown(), ElementsAre());
    EXPECT_EQ(list->FirstVisible(), -1);
}

TEST_F(RowListTest, JumpsImmediatelyOrAnimated) {
    list->SetSpacing(20);
    list->Reload();
    list->JumpTo({.index = 5, .listShare = 0.5f, .rowShare = 0.5f});
    EXPECT_THAT(Shown(), ElementsAre(std::pair("4", -20), std::pair("5", 100), std::pair("6", 220)));
    list->JumpTo({.index = 5});
    EXPECT_EQ(Shown().front(), std::pair(std::string("5"), 10.0f)) << "half of the gap belongs to the row";
    int done = 0;
    list->JumpTo({.index = 50, .useSpacing = false, .seconds = 0.5f, .done = [&] { ++done; }});
    EXPECT_TRUE(list->IsJumping());
    for (int i = 0; i < 20; ++i) Frame(0.02f);
    EXPECT_GT(list->FirstVisible(), 6);
    EXPECT_LT(list->FirstVisible(), 50);
    for (int i = 0; i < 10; ++i) Frame(0.02f);
    EXPECT_EQ(Shown().front(), std::pair(std::string("50"), 0.0f));
    EXPECT_EQ(done, 1);
}

TEST_F(RowListTest, ReportsRowsThatAppearAndDisappear) {
    std::vector<std::string> events;
    const auto recycled =
        list->onRowRecycled.Add([&](SceneObject&, int index) { events.push_back("-" + std::to_string(index)); });
    const auto seen = list->onRowVisibility.Add([&](SceneObject&, int index, bool visible) {
        if (visible) events.push_back("+" + std::to_string(index));
    });
    list->Reload();
    const Ref<SceneObject> guest = &list->ViewOf(0)->CreateChild("guest");
    list->SetScrollPosition(110);
    EXPECT_THAT(events, ElementsAre("+0", "+1", "+2", "-0", "+3", "+4"));
    EXPECT_TRUE(guest);
    events.clear();
    list->RefreshVisible();
    EXPECT_THAT(events, ElementsAre("-1", "+1", "-2", "+2", "-3", "+3", "-4", "+4"));
}

TEST_F(RowListTest, SnapsToTheClosestRowOnceItIsSlow) {
    list->snaps = true;
    list->Reload();
    int snapped = -1;
    const auto subscription = list->onSnapped.Add([&](int index) { snapped = index; });
    Add<Picture>(list->GetRect(), "touch", {400, 300});
    Frame();
    Drag({0, -100}, {0, 130});
    for (int i = 0; i < 200; ++i) Frame(0.02f);
    ASSERT_GE(snapped, 3);
    const float middle = list->ScrollPosition() + 150;
    EXPECT_NEAR(std::fmod(middle, 100), 50, 0.01f);
}

TEST_F(RowListTest, CanBeReloadedWhileRowsAppear) {
    // Load more rows when the last one becomes visible, as some of the game's lists do.
    count = 3;
    const auto more = list->onRowVisibility.Add([&](SceneObject&, int index, bool visible) {
        if (!visible || index != count - 1 || count > 20) return;
        count += 3;
        list->ReloadInPlace();
    });
    list->Reload();
    EXPECT_EQ(count, 6);
    EXPECT_THAT(Shown(), ElementsAre(std::pair("0", 0), std::pair("1", 100), std::pair("2", 200)));
    list->SetScrollPosition(250);
    EXPECT_EQ(count, 9);
    EXPECT_THAT(Shown(),
                ElementsAre(std::pair("2", -50), std::pair("3", 50), std::pair("4", 150), std::pair("5", 250)));
    EXPECT_LE(Views(), 8u);
}

TEST_F(RowListTest, ReloadDuringATouchPressesNoOtherRow) {
    list->Reload();
    Frame();
    std::vector<std::string> touched;
    std::vector<Subscription> clicks;
    for (const auto& view : list->Area().content->Object().Children()) {
        SceneObject& touchedView = *view;
        touchedView.Add<TouchArea>();
        clicks.push_back(touchedView.Add<Button>().onClick.Add([&] { touched.push_back(touchedView.name); }));
    }
    Frame();
    Down({0, 0});
    Up({0, 0});
    EXPECT_THAT(touched, ElementsAre("1"));
    Pause();
    Down({0, 0});
    --count;  // removes the first row, so the others move up
    list->ReloadInPlace();
    Up({0, 0});
    EXPECT_THAT(touched, ElementsAre("1"));
}

TEST_F(RowListTest, SnapsEvenIfTheFingerStopsBeforeItIsLifted) {
    list->snaps = true;
    list->Reload();
    Add<Picture>(list->GetRect(), "touch", {400, 300});
    Frame();
    Down({0, -100});
    for (const float y : {0.0f, 80.0f, 120.0f}) Move({0, y});
    const float resting = list->ScrollPosition();
    for (int i = 0; i < 40; ++i) Frame(0.02f);
    EXPECT_EQ(list->ScrollPosition(), resting) << "the finger is still holding the list";
    Up({0, 120});
    for (int i = 0; i < 40; ++i) Frame(0.02f);
    EXPECT_NE(list->ScrollPosition(), resting);
    EXPECT_NEAR(std::fmod(list->ScrollPosition() + 150, 100), 50, 0.01f);
}

TEST_F(RowListTest, CanJumpToARowBeforeTheFirstLayout) {
    // Some screens fill a list and jump to a row before the first layout, when the list doesn't have its final size
    // yet.
    const ViewTemplate& screen = Template("Screen", R"(
Box
  + Canvas
  Column
    Text "The league" height=100
    Box #list grow clip
      + ScrollArea
      + RowList
      Box #content
)");
    for (const bool atOnce : {true, false}) {
        SceneObject& made = screen.Create(engine.scenes.Active());
        if (!atOnce) {
            made.SetActive(false);
            Frame();
        }
        list = made.Find("list")->Get<RowList>();
        list->SetSource(*this);
        list->Reload();
        list->JumpTo({.index = 50, .listShare = 0.5f, .rowShare = 0.5f});
        made.SetActive(true);
        Frame();
        EXPECT_EQ(list->ViewSize(), 1900);
        const float middle = list->ScrollPosition() + 950;
        EXPECT_EQ(middle, 50 * 100 + 5 * 100 + 50) << atOnce;
        EXPECT_EQ(list->IndexAt(middle), 50);
        for (int i = 0; i < 3; ++i) Frame();
        list->Area().SetOffset({});
        list->GetRect().SetSize(Axis::Vertical, 1000);
        EXPECT_EQ(list->ScrollPosition(), 0) << "a later change of size must not repeat the jump";
    }
}

}  // namespace
