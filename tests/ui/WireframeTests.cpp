// Tests the screens from the start of the program to the hub, as a player sees and touches them. Needs no display.

#include "ui/wireframe/UITennisSceneWireframe.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "stage/ui/drawing/TouchArea.h"
#include "tests/core/logging/LogListener.h"
#include "tests/ui/ScriptedPlayer.h"
#include "ui/tabs/TabBarViewController.h"
#include "ui/views/RegularView.h"

using namespace Marrowvale::UI;
using Platform::SceneObject;
using testing::ElementsAre;

namespace {

SceneObject& AddText(SceneObject& parent, const std::string& text) {
    SceneObject& object = parent.CreateChild(text);
    object.Add<Platform::Text>().SetText(text);
    return object;
}

// A minimal view for the hub. A swipe to the side changes the tab.
class HubView : public CanvasView, public IUITabBarSelector, public Platform::IDragHandler {
public:
    void SelectTab(int) override {}
    void SelectTabInitial(int) override {}
    void DeselectTab(int) override {}
    SceneObject& GetTabObject() override { return Object(); }
    void OnEndDrag(Platform::PointerEvent& event) override {
        onSwipe(event.position.x < event.pressPosition.x ? 1 : -1);
    }
    Platform::Event<int> onSwipe;
};

class Hub : public UITabBarViewController<HubView> {
public:
    explicit Hub(HubView& view) : ViewControllerImplementation(view) {
        Subscribe(view.onSwipe, [this](int way) { Show(ShownIndex() + way); });
    }
    void Present() override { ShowInitial(0); }
};

class WireframeTest : public testing::Test {
protected:
    WireframeTest() {
        // Otherwise, the loading screen would show the build number, and write it to the preferences of the game that
        // the developer plays.
        player.engine.application.shippedPath.clear();
    }

    std::function<void()> Note(const char* what) {
        return [this, what] { log.push_back(what); };
    }
    std::vector<std::string> Noted() { return std::exchange(log, {}); }

    template <class Controller>
    Controller& Make(const std::string& name) {
        SceneObject& object = player.engine.scenes.Create(name);
        if constexpr (std::is_base_of_v<CanvasView, typename Controller::ViewType>) object.Add<Platform::Canvas>();
        auto& view = object.Add<typename Controller::ViewType>();
        auto controller = std::make_unique<Controller>(view);
        Controller& made = *controller;
        view.SetController(std::move(controller));
        return made;
    }
    Hub& MakeHub() {
        Hub& hub = Make<Hub>("Hub");
        hub.GetView().Object().Add<Platform::TouchArea>();
        for (const char* page : {"Shop", "Play", "Club"}) {
            auto& controller = Make<UITabBarItemViewController<RegularView>>(page);
            AddText(controller.GetView().Object(), std::string("Welcome to the ") + page);
            hub.AddViewController(controller);
        }
        return hub;
    }

    ScriptedPlayer player;
    Utils::KeyInputHandler keys{Platform::Ui::Of(player.engine).events};
    UIBasicViewControllerFactory factory{player.engine};
    Marrowvale::TaskBarrierFactory barriers;
    UITennisSceneWireframe wireframe{factory, barriers};
    std::vector<std::string> log;
};

TEST_F(WireframeTest, PlayerGetsFromTheStartToTheHub) {
    Framework::Of(player.engine).localize = [](const std::string& key) {
        return key.starts_with("loading") ? "A hint" : key;
    };
    const Platform::Subscription keyUpdates = player.engine.onBegin.Add([&] { keys.Update(); });
    wireframe.SetAndroidInputHandler(&keys);

    wireframe.Start(std::make_shared<LoadProgressMap>());
    wireframe.AddLoadProgress(std::make_shared<CompletedLoadProgress>("config"));
    wireframe.AddLoadProgress(std::make_shared<ZeroLoadProgress>("connect"));
    wireframe.ShowId("AB12");
    EXPECT_EQ(player.See(0.5), R"(
LoadingView
  1.2.1(1)
  TENNIS
  A hint
  50%
  AB12
BaseWindow
)");

    wireframe.connectionHandler.PresentConnectionError("metagame", Note("try again"));
    EXPECT_EQ(player.See(0.5), R"(
LoadingView
  1.2.1(1)
  TENNIS
  A hint
  50%
  AB12
BaseWindow
ConnectionErrorPopupView
  build_connection_error_title
  build_connection_error_message
  [build_popup_try_again_button]
)");
    wireframe.DismissLoading("starting", Note("started"));
    EXPECT_THAT(Noted(), ElementsAre());
    wireframe.DismissLoading("metagame", Note("connected"));
    EXPECT_THAT(Noted(), ElementsAre("started", "connected"));

    player.Tap("build_popup_try_again_button");
    EXPECT_THAT(Noted(), ElementsAre()) << "no retry is needed once the player is connected";
    wireframe.PresentViewController(MakeHub());
    wireframe.ShowMessage("Welcome back", Note("toast is gone"));
    EXPECT_EQ(player.See(0.5), R"(
Hub
  Shop
    Welcome to the Shop
BaseWindow
ShortLivedMessageView
  Welcome back
)");

    player.Swipe({500, 600}, {100, 600});
    EXPECT_EQ(player.See(3.0), R"(
Hub
  Play
    Welcome to the Play
BaseWindow
)");
    EXPECT_THAT(Noted(), ElementsAre("toast is gone"));

    player.Press(Platform::Key::Escape);
    EXPECT_EQ(player.See(), R"(
Hub
  Shop
    Welcome to the Shop
BaseWindow
)");
    wireframe.Destroy();
    EXPECT_EQ(player.See(), "\n");
}

TEST_F(WireframeTest, MessageStaysInPlaceWhenOthersFollow) {
    const std::string longer = "You're out of that string. Playing with Thunder instead.";
    const auto edgeOf = [this](const std::string& notice, size_t corner) {
        const auto* text = FindOnScreens(player.engine, notice);
        return text ? text->WorldCorners()[corner].y : 0.0f;
    };
    const auto bottomOf = [&](const std::string& notice) { return edgeOf(notice, 0); };
    const auto topOf = [&](const std::string& notice) { return edgeOf(notice, 1); };
    wireframe.ShowMessage("No connection", Note("first"));
    player.See(0.5);
    const float lowest = bottomOf("No connection");
    wireframe.ShowMessage(longer, Note("second"));
    player.See(0.5);
    EXPECT_EQ(bottomOf("No connection"), lowest);
    EXPECT_GT(bottomOf(longer), topOf("No connection"));

    const float above = bottomOf(longer);
    wireframe.ShowMessage(longer);
    const std::string seen = player.See(0.5);
    EXPECT_EQ(seen.find(longer), seen.rfind(longer)) << "a repeated message must be shown only once";
    EXPECT_EQ(bottomOf(longer), above);
    player.See(2.0);
    EXPECT_THAT(Noted(), ElementsAre("first"));

    wireframe.ShowMessage("Connected");
    player.See(0.5);
    EXPECT_EQ(bottomOf("Connected"), lowest) << "the lowest place must be free again";
    EXPECT_GT(bottomOf(longer), topOf("Connected"));
    player.See(1.0);
    EXPECT_THAT(Noted(), ElementsAre("second"));
}

TEST_F(WireframeTest, BackKeyClosesAnAttachedPopupFirst) {
    const Platform::Subscription keyUpdates = player.engine.onBegin.Add([&] { keys.Update(); });
    wireframe.SetAndroidInputHandler(&keys);
    Hub& hub = MakeHub();
    wireframe.PresentViewController(hub);
    hub.Show(1);
    auto& question = factory.CreateGenericPopupViewController();
    question.SetupSingleButton({}, {}, {.action = [&question] { question.Close(); }});
    hub.AttachViewController(question);
    player.See(0.5);
    for (const char* expected : {"Welcome to the Play", "Welcome to the Shop"}) {
        player.Press(Platform::Key::Escape);
        const std::string seen = player.See(0.5);
        EXPECT_THAT(seen, testing::HasSubstr(expected));
        EXPECT_THAT(seen, testing::Not(testing::HasSubstr("GenericPopupView")));
    }
}

TEST_F(WireframeTest, BackKeyClosesTheLatestPopupFirst) {
    const Platform::Subscription keyUpdates = player.engine.onBegin.Add([&] { keys.Update(); });
    wireframe.SetAndroidInputHandler(&keys);
    Hub& hub = MakeHub();
    wireframe.PresentViewController(hub);
    const auto make = [this](const char* name) -> ViewController& {
        auto& popup = factory.CreateGenericPopupViewController();
        popup.SetupSingleButton({}, {}, {.action = [this, name, &popup] {
                                    log.push_back(name);
                                    popup.Close();
                                }});
        return popup;
    };
    hub.AttachViewController(make("by itself"));
    hub.PresentViewController(make("touched"));
    for (int i = 0; i < 2; ++i) {
        player.See(0.5);
        player.Press(Platform::Key::Escape);
    }
    EXPECT_THAT(Noted(), ElementsAre("touched", "by itself"));
}

TEST_F(WireframeTest, CompletionCanShowTheLoadingScreenAgain) {
    const auto shown = wireframe.presentedLoading.Add(Note("shown")),
               gone = wireframe.dismissedLoading.Add(Note("gone"));
    wireframe.DismissLoading("nobody", Note("at once"));
    EXPECT_THAT(Noted(), ElementsAre("at once"));
    wireframe.PresentLoadingView("match");
    wireframe.DismissLoading("nobody", Note("never"));
    wireframe.DismissLoading("match", [this] { wireframe.PresentLoadingView("menu"); });
    EXPECT_THAT(Noted(), ElementsAre("shown", "shown", "gone"));
    wireframe.DismissLoading("menu", Note("done"));
    EXPECT_THAT(Noted(), ElementsAre("done", "gone"));
    EXPECT_EQ(wireframe.CurrentViewController(), nullptr);
}

TEST_F(WireframeTest, LoadingScreenStaysUntilAllTasksEnd) {
    const auto isLoading = [this] { return player.See(0.6).find("LoadingView") != std::string::npos; };
    const Loading first = wireframe.ShowLoading();
    {
        const Loading second = wireframe.ShowLoading(), copy = second;
        first.End();
        EXPECT_TRUE(isLoading()) << "another task is still running";
    }
    EXPECT_FALSE(isLoading());
    const Loading third = wireframe.ShowLoading();
    first.End();
    EXPECT_TRUE(isLoading()) << "ending a task twice must not end another one";
}

TEST_F(WireframeTest, ShortTaskShowsNoLoadingScreen) {
    wireframe.PresentViewController(MakeHub());
    player.See(1.0);
    const Loading brief = wireframe.ShowLoading();
    player.See(0.2);
    brief.End();
    EXPECT_THAT(player.See(), testing::Not(testing::HasSubstr("LoadingView")));
    const Loading longer = wireframe.ShowLoading();
    player.See(3.0);
    longer.End();
    EXPECT_THAT(player.See(), testing::HasSubstr("LoadingView")) << "the loading screen must fade out";
}

TEST_F(WireframeTest, HintsFollowEachOther) {
    UILoadingViewController& loading = factory.CreateLoadingViewController();
    loading.PresentImplementation();
    std::vector<std::string> read;
    while (read.size() < 19) {
        player.See(1.0);
        const std::string hint = loading.TView().loadingMessage->GetText();
        if (read.empty() || read.back() != hint) read.push_back(hint);
    }
    const auto after = [&read](const char* hint) { return *std::next(std::ranges::find(read, hint)); };
    EXPECT_EQ(after("loading_message_14"), "loading_message_15");
    EXPECT_EQ(after("loading_message_11"), "loading_message_13") << "there is no text for 12";
    EXPECT_EQ(after("loading_message_19"), "loading_message_2");
}

TEST_F(WireframeTest, SupportMailContainsThePlayersId) {
    std::string opened;
    player.engine.application.shippedPath = "assets";
    Framework& framework = Framework::Of(player.engine);
    framework.openAddress = [&](const std::string& address) { opened = address; };
    wireframe.PresentLoadingView("metagame", true);
    wireframe.ShowId("AB12");
    player.See();
    player.engine.scenes.FindFirst<UILoadingView>()->support->onClick();
    EXPECT_THAT(opened, testing::StartsWith("mailto:"));
    EXPECT_THAT(opened, testing::HasSubstr("AB12"));

    const LogListener listener(log);
    framework.OpenAddress("file:///etc/passwd");
    EXPECT_THAT(opened, testing::StartsWith("mailto:"));
    EXPECT_THAT(Noted(), ElementsAre("Refused to open {0}"));
}

TEST_F(WireframeTest, OnePopupReportsAllLostConnections) {
    auto& connections = wireframe.connectionHandler;
    connections.PresentConnectionError("metagame", Note("metagame"));
    connections.PresentDisconnectedError("match_client", Note("match"));
    connections.PresentConnectionError("bullseye", Note("bullseye"));
    connections.PresentConnectionError("metagame", [&] {
        log.push_back("fails again");
        connections.PresentConnectionError("metagame", Note("third try"));
    });
    connections.CancelConnectionError("bullseye");
    player.See(0.5);
    player.Tap("build_popup_try_again_button");
    EXPECT_THAT(Noted(), ElementsAre("metagame", "fails again", "match"));
    player.See(0.5);
    player.Tap("build_popup_try_again_button");
    EXPECT_THAT(Noted(), ElementsAre("third try"));
}

}  // namespace
