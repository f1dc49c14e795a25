// Tests screens that consist of a template, a view and a controller, like all screens of the game.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>

#include "platform/data/DataError.h"
#include "platform/data/Fields.h"
#include "platform/loop/TaskSource.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/ui/ScriptedPlayer.h"
#include "ui/popup/UIAppCanvasPopupView.h"
#include "ui/views/BackgroundCanvasView.h"
#include "ui/views/Framework.h"
#include "ui/widgets/UITooltipView.h"

using namespace Marrowvale::UI;
using namespace Platform;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// A copy of the game's assets, to which tests can add their own views.
class TestAssets {
public:
    TestAssets() {
        // The path must be absolute, because a relative target of a symbolic link is resolved from
        // the folder of the link, not from the working directory. The tests must therefore run
        // where the assets folder is.
        const std::filesystem::path assets = std::filesystem::absolute("assets");
        for (const char* shared : {"fonts", "pictures", "shaders", "sounds"}) {
            std::filesystem::create_directory_symlink(assets / shared, folder / shared);
        }
        // The views are copied rather than linked, otherwise WriteView would change the game's own
        // templates.
        std::filesystem::copy(assets / "views", folder / "views", std::filesystem::copy_options::recursive);
    }

    void WriteView(const std::string& name, const std::string& text) {
        // Replaces a template of the same name. The stream is destroyed at the end of this
        // statement, so the file is complete before the program reads it.
        std::ofstream(folder / "views" / (name + ".view")) << text;
    }

    const TemporaryFolder folder;
};

class UIGreetingView final : public UIAppCanvasPopupView {
public:
    Ref<Text> title;

    int closings = 0;  // how often OnClose was called

    // Waits for the exit transition before it destroys the view. The callback holds its own copy
    // of the task source, and setting the result there resumes this coroutine.
    Task<> OnClose() override {
        ++closings;
        TaskSource<> gone;
        TransitionExit(0.0, [gone]() mutable { gone.SetResult(); });
        co_await gone.Wait();
        Destroy();
    }

    // Adds the title to the fields of the base class, so that a template can fill it with its
    // element #title.
    FIELDS_AFTER(UIAppCanvasPopupView, title)
};

class UIGreetingViewController final : public ViewControllerImplementation<UIGreetingView> {
public:
    UIGreetingViewController(UIGreetingView& view, const std::string& name) : ViewControllerImplementation(view) {
        // The fields of the view must already be filled when the controller is constructed.
        view.title->SetText("Hello, " + name);
    }
    void Present() override { TView().TransitionEnter(0.0, {}); }
};

// Fails after its view has been created, to check that the framework removes the view again.
class FailingViewController final : public ViewControllerImplementation<UIGreetingView> {
public:
    explicit FailingViewController(UIGreetingView& view) : ViewControllerImplementation(view) {
        throw std::runtime_error("no profile");
    }
};

class ScreenTest : public testing::Test {
protected:
    // Starts the program. If the test needs views of its own, call assets.WriteView before this.
    Framework& Start() {
        // The player is created only here, because the templates must be written before the stage
        // uses the folder.
        player.emplace(StageSettings{.display = StageSettings::Display::None, .assets = assets.folder.path});
        return Framework::Of(player->engine);
    }

    // Declared before the player and so destroyed after it, which keeps the folder in place as
    // long as the program runs.
    TestAssets assets;
    std::optional<ScriptedPlayer> player;
};

TEST_F(ScreenTest, ScreenConsistsOfTemplateViewAndController) {
    assets.WriteView("GreetingView", R"(
Canvas
  + UIGreetingView
  Column.panel #transitionEnter width=800 fit=height padding=40
    + UIFxActionPlayer
    + UIFxAction effect=Alpha seconds=0.2
    Text.title #title
    Button #close "Bye"
)");
    // Differs from the template above in that transitionEnter names a text, which has no player
    // for effects.
    assets.WriteView("Broken", R"(
Canvas
  + UIGreetingView transitionEnter=title
  Text #title
  Button #close
)");
    Framework& framework = Start();
    // The reference turns false once the controller is gone, which is checked after closing.
    const Ref<ViewController> greeting = &framework.Create<UIGreetingViewController>("GreetingView", "Ana");
    greeting->PresentImplementation();
    EXPECT_EQ(player->See(0.5), "\nGreetingView\n  Hello, Ana\n  [Bye]\n");
    auto& view = static_cast<UIGreetingView&>(greeting->GetView());
    // Both clicks happen without a frame in between, so the view still exists at the second one.
    for (int i = 0; i < 2; ++i) view.close->onClick();
    EXPECT_EQ(view.closings, 1) << "the second click must not close the view again";
    player->See(0.5);
    EXPECT_FALSE(greeting);

    try {
        framework.Create<UIGreetingViewController>("Broken", "Ana");
        FAIL();
    } catch (const DataError& error) {
        EXPECT_THAT(error.what(),
                    HasSubstr("Broken.view:3: UIGreetingView.transitionEnter: #title has no UIFxActionPlayer"));
    }
    // The template is valid here, so the error comes from the controller's constructor.
    EXPECT_THROW(framework.Create<FailingViewController>("GreetingView"), std::runtime_error);
    EXPECT_EQ(player->See(), "\n") << "failed screens must leave nothing behind";
}

TEST_F(ScreenTest, TooltipClosesOnATouchElsewhere) {
    assets.WriteView("Tooltip", R"(
Box size=400
  + UITooltipView enterTransition=tooltip leaveTransition=leave
  Box #tooltip touch
    + UIFxActionPlayer
    + UIFxAction effect=Scale seconds=0.1
    Box #leave
      + UIFxActionPlayer
      Text #tooltipText
  Box #bottomArrow hidden
)");
    Framework& framework = Start();
    SceneObject& screen = player->engine.scenes.Create("screen");
    screen.Add<Canvas>();
    const auto touch = [&](InputEvent::Kind kind, double seconds) {
        player->stage.input.Push({.kind = kind, .position = {20, 20}});
        // This time is added to that of the frames, so a value of 1.0 makes the next frame a slow
        // one.
        player->clock->Advance(seconds);
        player->See(0.05);
    };
    // This touch is the start of the tap that opens the tooltip. The end of the tap must not count as a touch outside
    // the tooltip, even if it comes in a slow frame.
    touch(InputEvent::Kind::PointerDown, 0.0);
    auto& tooltip = framework.CreateView<UITooltipView>("Tooltip");
    tooltip.Object().SetParent(screen);
    tooltip.Setup("Topspin");
    std::vector<std::string> log;
    const Subscription gone = tooltip.onDestroyed.Add([&] { log.push_back("gone"); });
    Subscription tap = player->engine.onBegin.Add([&] {
        tooltip.Show([&] { log.push_back("shown"); });
        // The tooltip is already opening, so this call is ignored and its callback must not run.
        tooltip.Show([&] { log.push_back("never"); });
    });
    touch(InputEvent::Kind::PointerUp, 1.0);
    // Otherwise Show would be called in later frames too, even after the tooltip has been
    // destroyed.
    tap.End();
    player->See(0.5);
    // A swipe that ends where it starts is a tap. This one hits the tooltip and must leave it
    // open, while the next one is outside and closes it.
    player->Swipe({270, 585}, {270, 585});
    EXPECT_THAT(log, ElementsAre("shown"));
    player->Swipe({20, 20}, {20, 20});
    player->See(0.5);
    EXPECT_THAT(log, ElementsAre("shown", "gone"));
}

TEST_F(ScreenTest, BackgroundReportsOnceThatItIsShown) {
    assets.WriteView("Background", "Canvas\n  + BackgroundCanvasView\n  Picture #picture color=navy\n");
    auto& background = Start().CreateView<Metagame::BackgroundCanvasView>("Background");
    int told = 0;
    background.Present([&] { ++told; });
    EXPECT_EQ(told, 0);
    // Dismissing before a frame has run still reports, so nobody waits forever. After the second
    // call to Present a frame reports first, and dismissing adds nothing.
    background.Dismiss();
    EXPECT_EQ(told, 1);
    background.Present([&] { ++told; });
    player->See();
    EXPECT_EQ(told, 2);
    background.Dismiss();
    EXPECT_EQ(told, 2);
}

}  // namespace
