#include "court/hud/basic/UIGameplayBasicViewController.h"
#include "court/hud/practice/UIPracticeAnimatedView.h"
#include "gameplay/rules/loop/GameLoopController.h"
#include "tests/court/hud/ScreenFixture.h"
#include "tests/stage/ui/ViewsFixture.h"

using namespace Platform;

namespace Gameplay {
namespace {

using PracticeScreenTest = ScreenFixture;

TEST_F(PracticeScreenTest, PracticeStartsAndEndsWithItsScreen) {
    UIBasicViewControllerFactory screens(engine);
    Marrowvale::TaskBarrierFactory barriers;
    Marrowvale::UI::SceneWireframe wireframe(screens, barriers);
    const Ref<GameLoopController> loop = &engine.scenes.Create("Loop").Add<GameLoopController>();
    std::vector<std::string> events;
    loop->onStart = [&] { events.push_back("started"); };
    const auto loaded = wireframe.dismissedLoading.Add([&] { events.push_back("seen"); });
    auto& practice = Marrowvale::UI::Framework::Of(engine).Create<UIGameplayBasicViewController>(
        "GameplayBasicView", *loop, wireframe, analytics);
    practice.SetDestroyObjectsCallback([&] { events.push_back("cleared"); });

    wireframe.PresentLoadingView("loading");
    practice.PresentImplementation();
    Pass(2.0f);
    practice.DismissImplementation();
    Pass(0.1f);
    EXPECT_THAT(events, testing::ElementsAre("started", "seen", "cleared"));
    EXPECT_FALSE(loop);
}

using PracticePanelTest = ViewsFixture;

TEST_F(PracticePanelTest, ContinueButtonHidesTheAnimatedView) {
    ui.views.types.Add<UIPracticeAnimatedView, Button>();
    auto& panel = Template("Panel", R"(
Box
  + UIPracticeAnimatedView
  Box #holder
  Box #continue size=200
    + Button
)")
                      .Create<UIPracticeAnimatedView>(root.Object());
    const RectTransform& hand = Add(root, "hand");
    panel.SetAnimatedView(hand.Object());
    panel.SetupContinueAction([&] { panel.Dismiss(); });
    Frame();
    Tap({0, 0});
    EXPECT_FALSE(hand.Object().IsActiveInHierarchy());
    panel.Show();
    EXPECT_TRUE(hand.Object().IsActiveInHierarchy());
}

}  // namespace
}  // namespace Gameplay
