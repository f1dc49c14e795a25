#include <gmock/gmock.h>

#include "screens/hub/home/UIScrollerMarkPoint.h"
#include "screens/hub/home/UIScrollerWindow.h"
#include "tests/stage/ui/ViewsFixture.h"

namespace Marrowvale {
namespace {

class ScrollerWindowTest : public Platform::ViewsFixture {
protected:
    ScrollerWindowTest() {
        ui.views.types.Add<UIScrollerWindow, UIScrollerMarkPoint>();
        window = &Template("Window", R"(
Box
  + UIScrollerWindow
  template Box #markPoint
    + UIScrollerMarkPoint
    Box #lit
    Box #dark
  Box #background
    + CanvasGroup
  Box #windowContent
    Box #a
      + CanvasGroup
    Box #b
      + CanvasGroup
    Box #c
      + CanvasGroup
  Box #iconContent
    Box
      + CanvasGroup
    Box
      + CanvasGroup
    Box
      + CanvasGroup
  Box #barContent
    Box #choice
  Box #emptyButton
  Box #emptyImage
)")
                      .Create<UIScrollerWindow>(root.Object());
        window->SetUp();
    }

    void Pass(float seconds) {
        for (; seconds > 0.0f; seconds -= 0.05f) Frame(0.05f);
    }
    std::string Seen() const {
        std::string names;
        for (const auto& page : window->windowContent->Object().Children()) names += page->IsActive() ? page->name : "";
        return names;
    }

    UIScrollerWindow* window;
};

TEST_F(ScrollerWindowTest, FadesFromPageToPage) {
    EXPECT_EQ(window->barContent->Children().size(), 4u) << "a dot for each page, and one for the selection";
    EXPECT_EQ(window->barContent->Children().back()->name, "choice");
    EXPECT_FALSE(window->emptyImage->IsActive());
    std::string order;
    for (int i = 0; i < 340; ++i) {
        Pass(0.05f);
        if (!order.ends_with(Seen())) order += Seen();
    }
    EXPECT_EQ(order, "abcab");
    EXPECT_EQ(window->CurrentIndex(), 1) << "the next page must have appeared";
}

TEST_F(ScrollerWindowTest, SwipeChangesThePage) {
    struct Case {
        int32_t from;
        float seconds, way;
        int32_t to;
    };
    for (const auto& [from, seconds, way, to] : {Case{0, 0.1f, -60, 1},
                                                 {2, 0.1f, -60, 2},
                                                 {1, 0.1f, 60, 0},
                                                 {0, 0.1f, 60, 0},
                                                 {0, 0.1f, -40, 0},
                                                 {0, 0.4f, -170, 0},
                                                 {0, 0.4f, -180, 1},
                                                 {0, 0.4f, -2000, 2}}) {
        window->SetUp();
        window->MoveTo(from);
        window->DragStart();
        Pass(seconds);
        window->windowContent->SetAnchoredPosition({way, 0});
        if (seconds > 0.2f) window->Dragging();
        window->DragEnd();
        Pass(6.0f);  // after a drag, the page no longer changes automatically
        EXPECT_EQ(window->CurrentIndex(), to) << "from " << from << " by " << way << " in " << seconds << " s";
    }
}

TEST_F(ScrollerWindowTest, ShowsAMessageIfThereAreNoPages) {
    window->ClearScrollerWindow();
    Pass(0.1f);
    window->SetUp();
    Pass(6.0f);
    EXPECT_TRUE(window->emptyButton->IsActive());
    EXPECT_EQ(window->barContent->Children().size(), 1u);
}

TEST_F(ScrollerWindowTest, HighlightsTheDotOfTheActivePage) {
    auto& dot = *window->barContent->Children().front()->Get<UIScrollerMarkPoint>();
    for (const bool isActive : {true, false}) {
        dot.SetPointActiveState(isActive);
        EXPECT_EQ(dot.lit->IsActive(), isActive);
        EXPECT_NE(dot.dark->IsActive(), isActive);
    }
}

}  // namespace
}  // namespace Marrowvale
