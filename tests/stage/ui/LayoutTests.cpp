#include "UiFixture.h"
#include "stage/ui/layout/ContentSizeFitter.h"
#include "stage/ui/layout/GridLayout.h"
#include "stage/ui/layout/LayoutElement.h"
#include "stage/ui/layout/LinearLayout.h"

using namespace Platform;
using testing::ElementsAre;

namespace {

class LayoutTest : public UiFixture {
protected:
    RectTransform& AddWish(RectTransform& parent, Vector2 min, Vector2 preferred, Vector2 flexible = {-1, -1}) {
        RectTransform& child = Add<LayoutElement>(parent, "child");
        auto& element = *child.Object().Get<LayoutElement>();
        element.SetMin(min);
        element.SetPreferred(preferred);
        element.SetFlexible(flexible);
        return child;
    }
    // Returns the left edge and the width of each child, relative to the parent.
    static std::vector<std::pair<float, float>> Columns(const RectTransform& parent) {
        std::vector<std::pair<float, float>> columns;
        for (const RectTransform* child : parent.Children()) {
            const float left = child->Object().transform.localPosition.x + child->LocalRect().x - parent.LocalRect().x;
            columns.emplace_back(left, child->Size().x);
        }
        return columns;
    }
};

TEST_F(LayoutTest, EdgesKeepTheirDistanceFromTheirAnchors) {
    RectTransform& panel = Add(root, "panel", {400, 200});
    RectTransform& bar = Add(panel, "bar");
    bar.SetAnchors({0, 1}, {1, 1});
    bar.SetOffsets({10, -50}, {-30, 0});
    EXPECT_EQ(bar.Size(), Vector2(360, 50));
    panel.SetSize({600, 300});
    EXPECT_EQ(bar.Size(), Vector2(560, 50));
    EXPECT_EQ(bar.WorldCorners()[1], Vector3(-290, 150, 0) * root.Object().transform.localScale.x);
    // Moving an object must also move its rectangle.
    panel.Object().transform.localPosition.x += 7;
    EXPECT_EQ(panel.AnchoredPosition(), Vector2(7, 0));
}

TEST_F(LayoutTest, NewParentKeepsTheWorldOrLocalPosition) {
    RectTransform& left = Add(root, "left", {100, 100}, {-200, 0});
    RectTransform& right = Add(root, "right", {100, 100}, {200, 50});
    RectTransform& child = Add(left, "child", {10, 10}, {5, 5});
    const Vector3 before = child.Object().transform.Position();
    child.Object().SetParent(right.Object(), true);
    EXPECT_NEAR((child.Object().transform.Position() - before).Magnitude(), 0.0f, 0.01f);
    child.Object().SetParent(left.Object());
    EXPECT_EQ(child.AnchoredPosition(), Vector2(-395, -45));
}

TEST_F(LayoutTest, RowDividesItsWidthBetweenItsChildren) {
    struct Case {
        const char* name;
        float width;
        std::vector<std::pair<float, float>> columns;
    };
    // The first child is at least 100 wide and prefers 200. The second child is at least 50 wide, prefers 100, and
    // takes any surplus. The gap between them is 20.
    for (const Case& test :
         {Case{"surplus width goes to the flexible child", 400, {{0, 200}, {220, 180}}},
          Case{"all children grow in proportion from minimum to preferred width", 245, {{0, 150}, {170, 75}}},
          Case{"no child gets less than its minimum width", 100, {{0, 100}, {120, 50}}}}) {
        RectTransform& row = Add(root, test.name, {test.width, 100});
        auto& layout = row.Object().Add<LinearLayout>(Axis::Horizontal);
        layout.SetSpacing({20, 0});
        AddWish(row, {100, 0}, {200, 0});
        AddWish(row, {50, 0}, {100, 0}, {1, -1});
        Frame();
        EXPECT_EQ(Columns(row), test.columns) << test.name;
    }
}

TEST_F(LayoutTest, ColumnResizesWithItsContents) {
    RectTransform& panel = Add(root, "panel", {300, 0});
    panel.Object().Add<ContentSizeFitter>(false, true);
    panel.Object().Add<LinearLayout>().SetPadding({10, 10, 20, 30});
    AddWish(panel, {-1, -1}, {-1, 100});
    RectTransform& second = AddWish(panel, {-1, -1}, {-1, 40});
    Frame();
    EXPECT_EQ(panel.Size(), Vector2(300, 190));
    EXPECT_EQ(second.Size(), Vector2(280, 40)) << "the child must be as wide as the column";
    second.Object().SetActive(false);
    Frame();
    EXPECT_EQ(panel.Size().y, 150);
    second.Object().Get<LayoutElement>()->SetPreferred({-1, 60});
    second.Object().SetActive(true);
    Frame();
    EXPECT_EQ(panel.Size().y, 210);
}

TEST_F(LayoutTest, AGridFillsItsRows) {
    RectTransform& grid = Add(root, "grid", {320, 0});
    grid.Object().Add<ContentSizeFitter>(false, true);
    auto& layout = grid.Object().Add<GridLayout>();
    layout.SetCellSize({100, 50});
    layout.SetSpacing({10, 5});
    for (int i = 0; i < 4; ++i) Add(grid, "cell");
    Frame();
    EXPECT_THAT(Columns(grid),
                ElementsAre(std::pair(0, 100), std::pair(110, 100), std::pair(220, 100), std::pair(0, 100)));
    EXPECT_EQ(grid.Size().y, 105);
    layout.SetCellSize({0, 50});
    layout.SetColumns(2);
    Frame();
    EXPECT_THAT(Columns(grid),
                ElementsAre(std::pair(0, 155), std::pair(165, 155), std::pair(0, 155), std::pair(165, 155)));
    Add(root, "strengths", {100, 205}).Object().Add<GridLayout>().SetCellSize({100, 0});
    RectTransform& strengths = *root.Object().Find("strengths")->Get<RectTransform>();
    for (int i = 0; i < 2; ++i) Add(strengths, "strength");
    Frame();
    EXPECT_EQ(strengths.Object().Children().back()->Get<RectTransform>()->Size().y, 102.5f);
}

TEST_F(LayoutTest, TheScalerFitsPhonesAndTablets) {
    CanvasScaler scaler;  // designed for 1125 x 2436 pixels
    EXPECT_FLOAT_EQ(scaler.ScaleFactor({1080, 1920}), 0.96f);
    EXPECT_FLOAT_EQ(scaler.ScaleFactor({1080, 2400}), 0.96f);
    EXPECT_FLOAT_EQ(scaler.ScaleFactor({1536, 2048}), 1.024f);
    scaler.match = CanvasScaler::Match::Expand;
    EXPECT_FLOAT_EQ(scaler.ScaleFactor({2250, 2436}), 1.0f);
    scaler.match = CanvasScaler::Match::WidthOrHeight;
    scaler.heightWeight = 1.0f;
    EXPECT_FLOAT_EQ(scaler.ScaleFactor({100, 4872}), 2.0f);
}

}  // namespace
