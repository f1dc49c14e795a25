#include "ui/views/ViewController.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "stage/Stage.h"
#include "tests/core/logging/HeardReports.h"
#include "tests/core/logging/LogListener.h"
#include "ui/tabs/ModalViewController.h"
#include "ui/tabs/TabBarViewController.h"
#include "ui/views/CanvasView.h"
#include "ui/views/RegularView.h"

using namespace Marrowvale::UI;
using Platform::Ref;
using testing::ElementsAre;

namespace {

using Log = std::vector<std::string>;

// A view controller that logs its calls.
template <class Base>
class Noting : public Base {
public:
    template <class View>
    Noting(View& view, Log& log) : Base(view), log(log) {}

    void Present() override {
        Base::Present();
        Note("present");
    }
    void Dismiss() override {
        Base::Dismiss();
        Note("dismiss");
    }
    void Destroy() override {
        Base::Destroy();
        Note("destroy");
    }
    void Back() override { Note("back"); }
    void OnApplicationFocus(bool focused) override {
        Base::OnApplicationFocus(focused);
        Note(focused ? "focus" : "blur");
    }

private:
    void Note(const char* what) { log.push_back(this->GetView().Object().name + " " + what); }
    Log& log;
};

using Screen = Noting<ViewControllerImplementation<CanvasView>>;
using Page = Noting<UITabBarItemViewController<RegularView>>;

class TabsView : public CanvasView, public IUITabBarSelector {
public:
    void SelectTab(int index) override { selected += "+" + std::to_string(index); }
    void SelectTabInitial(int index) override { selected = std::to_string(index); }
    void DeselectTab(int index) override { selected += "-" + std::to_string(index); }
    Platform::SceneObject& GetTabObject() override { return Object(); }
    std::string selected;
};
using Tabs = Noting<UITabBarViewController<TabsView>>;

class Sequence : public ModalViewController<CanvasView> {
public:
    Sequence(CanvasView& view, Log& log) : ModalViewController<CanvasView>(view), log(log) {}
    void FinishedDisplaying() override { log.push_back("finished"); }
    Log& log;
};

class ViewControllerTest : public testing::Test {
protected:
    template <class Controller = Screen>
    Controller& Make(const std::string& name) {
        auto& object = engine.scenes.Create(name);
        if constexpr (std::is_base_of_v<CanvasView, typename Controller::ViewType>) object.Add<Platform::Canvas>();
        auto& view = object.Add<typename Controller::ViewType>();
        auto controller = std::make_unique<Controller>(view, log);
        Controller& made = *controller;
        view.SetController(std::move(controller));
        return made;
    }
    Log Noted() { return std::exchange(log, {}); }
    static bool IsShown(const ViewController& controller) {
        return controller.GetView().Object().IsActiveInHierarchy();
    }

    Platform::Engine engine{std::make_unique<Platform::ManualClock>()};
    Platform::Stage& stage = Platform::Stage::Create(engine, {.display = Platform::StageSettings::Display::None});
    Log log;
    const LogListener silence;
};

TEST_F(ViewControllerTest, PresentsOneScreenAtATime) {
    Screen &root = Make("root"), &a = Make("a"), &b = Make("b"), &c = Make("c");
    root.TView().SetDepth(3.0f);
    root.PresentViewController(a);
    a.PresentViewController(b);
    EXPECT_EQ(b.GetView().GetDepth(), 5.0f);
    EXPECT_THAT(Noted(), ElementsAre("a present", "b present"));

    const Marrowvale::HeardReports reports;
    root.PresentViewController(c);
    EXPECT_THAT(Noted(), ElementsAre("c destroy"));
    EXPECT_THAT(reports.texts, ElementsAre(testing::HasSubstr("without dismissing presented view controller: ")));

    root.OnApplicationBackKeyPressed();
    root.OnApplicationFocusInternal(true);
    EXPECT_THAT(Noted(), ElementsAre("b back", "root focus", "a focus", "b focus"));
    EXPECT_EQ(root.FindPresented<Screen>(), &a);
    EXPECT_EQ(root.FindPresented<Tabs>(), nullptr);

    root.DismissPresentedViewController();
    EXPECT_THAT(Noted(), ElementsAre("b dismiss", "a dismiss"));
    EXPECT_FALSE(root.IsPresenting() || a.IsPresenting() || a.IsPresented() || IsShown(a) || IsShown(b));
    EXPECT_EQ(b.GetView().GetDepth(), 5.0f) << "a dismissed screen must keep its depth";
}

TEST_F(ViewControllerTest, AttachedScreensAreDestroyedWithTheirParent) {
    Screen &root = Make("root"), &wallet = Make("wallet"), &news = Make("news"), &other = Make("other");
    root.AttachViewController(wallet);
    root.AttachViewController(news);
    root.AttachViewController(other);
    Noted();
    root.DettachViewController(other);
    root.DettachViewController(other);
    EXPECT_THAT(Noted(), ElementsAre("other dismiss", "other destroy"));
    root.DismissImplementation();
    EXPECT_THAT(Noted(),
                ElementsAre("wallet dismiss", "wallet destroy", "news dismiss", "news destroy", "root dismiss"));

    Ref<ViewController> gone = &wallet;
    EXPECT_TRUE(gone) << "the screen must exist until the end of the frame";
    engine.RunFrame();
    EXPECT_FALSE(gone);

    Screen& popup = Make("popup");
    popup.AttachViewController(Make("companion"));
    root.PresentViewController(popup);
    Noted();
    root.Destroy();
    EXPECT_THAT(Noted(), ElementsAre("companion dismiss", "companion destroy", "popup destroy", "root destroy"));
}

TEST_F(ViewControllerTest, ARegularViewNeedsAParent) {
    Screen& root = Make("root");
    Page& part = Make<Page>("part");
    EXPECT_THROW(part.GetView().GetDepth(), std::logic_error);
    root.AttachViewController(part);
    EXPECT_EQ(part.GetView().Object().Parent(), &root.GetView().Object());
    EXPECT_EQ(part.GetView().GetDepth(), root.GetView().GetDepth());
}

TEST_F(ViewControllerTest, TabsShowOnePageAndTheBackKeyReturnsToTheFirst) {
    Tabs& tabs = Make<Tabs>("tabs");
    Page &home = Make<Page>("home"), &shop = Make<Page>("shop");
    Screen &offer = Make("offer"), &price = Make("price"), &news = Make("news");
    tabs.AddViewController(home);
    tabs.AddViewController(shop);
    tabs.ShowInitial(0);
    shop.PresentViewController(offer);
    tabs.ShowTabViewController(shop);
    EXPECT_EQ(tabs.TView().selected, "0-0+1");
    EXPECT_TRUE(shop.hasFocus && !home.hasFocus && IsShown(shop) && !IsShown(home));
    offer.PresentViewController(price);
    Noted();

    tabs.Show(1);
    EXPECT_THAT(Noted(), ElementsAre("price dismiss", "offer dismiss", "price destroy", "offer destroy"))
        << "the page itself must not change";
    tabs.PresentViewController(news);
    Noted();
    tabs.OnApplicationBackKeyPressed();
    EXPECT_THAT(Noted(), ElementsAre("news back"));
    tabs.DismissPresentedViewController();
    Noted();
    tabs.OnApplicationBackKeyPressed();
    tabs.OnApplicationBackKeyPressed();
    EXPECT_THAT(Noted(), ElementsAre("shop dismiss", "home present", "home back"));

    EXPECT_THROW(tabs.Show(2), std::out_of_range);
    tabs.OnApplicationFocusInternal(false);
    EXPECT_THAT(Noted(), ElementsAre("home blur", "shop blur", "tabs blur"));
    tabs.Destroy();
    EXPECT_THAT(Noted(), ElementsAre("home destroy", "shop destroy", "tabs destroy"));
}

TEST_F(ViewControllerTest, ModalSequenceShowsItsScreensInTurn) {
    Screen& root = Make("root");
    Sequence& sequence = Make<Sequence>("sequence");
    root.PresentViewController(sequence);
    Noted();
    Screen &x = Make("x"), &y = Make("y"), &z = Make("z");
    for (Screen* screen : {&x, &y, &z}) {
        sequence.EnqueueViewController(*screen,
                                       [&, screen] { log.push_back("next is " + screen->GetView().Object().name); });
    }
    EXPECT_FALSE(IsShown(x));
    sequence.DisplayNext();
    EXPECT_THAT(Noted(), ElementsAre("next is x", "x present"));
    sequence.DequeueViewController(y);
    EXPECT_THAT(Noted(), ElementsAre("y destroy"));
    sequence.DequeueViewController(x);
    EXPECT_THAT(Noted(), ElementsAre("x dismiss", "x destroy", "next is z", "z present"));
    sequence.DisplayNext();
    EXPECT_THAT(Noted(), ElementsAre("z dismiss", "z destroy", "finished"));
    EXPECT_FALSE(root.IsPresenting());
}

TEST_F(ViewControllerTest, EmptySequenceEndsImmediately) {
    struct Empty : Sequence {
        using Sequence::Sequence;
        void Present() override { DisplayNext(); }
        void Dismiss() override { log.push_back("dismiss"); }
    };
    Screen &root = Make("root"), &next = Make("next");
    root.PresentViewController(Make<Empty>("empty"));
    EXPECT_THAT(Noted(), ElementsAre("finished", "dismiss"));
    root.TopPresentedViewController().PresentViewController(next);
    EXPECT_EQ(root.PresentedViewController(), &next);
    engine.RunFrame();
    EXPECT_TRUE(IsShown(next));
}

}  // namespace
