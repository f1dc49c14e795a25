#include "UiFixture.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/drawing/TouchArea.h"
#include "stage/ui/events/Gestures.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/ScrollArea.h"
#include "stage/ui/widgets/Scrollbar.h"
#include "stage/ui/widgets/Slider.h"

using namespace Platform;

namespace {

class EventTest : public UiFixture {
protected:
    Button& AddButton(RectTransform& parent, Vector2 size = {200, 100}, Vector2 position = {}) {
        auto& button = *Add<TouchArea, Button>(parent, "button", size, position).Object().Get<Button>();
        subscriptions.push_back(button.onClick.Add([this] { ++clicks; }));
        Frame();
        return button;
    }

    int clicks = 0;
    std::vector<Subscription> subscriptions;
};

TEST_F(EventTest, ClickMustStartAndEndOnTheSameButton) {
    Button& button = AddButton(root);
    Tap({0, 0});
    EXPECT_EQ(clicks, 1);
    Tap({0, 80});
    Down({0, 0});
    Up({0, 80});
    Down({0, 0});
    Touch(InputEvent::Kind::PointerCancel, {0, 0});
    EXPECT_EQ(clicks, 1) << "taps beside the button, dragged off it, or cancelled must not count";
    button.SetInteractable(false);
    Tap({0, 0});
    EXPECT_EQ(clicks, 1);
}

TEST_F(EventTest, ButtonCanBeTappedWhereItIsVisible) {
    Add<TouchArea>(root, "behind", {400, 400});
    RectTransform& rect = Add<Picture, Button>(root, "button", {200, 100});
    rect.Object().Get<Picture>()->SetEdge({.height = 12, .color = Color::Black});
    subscriptions.push_back(rect.Object().Get<Button>()->onClick.Add([this] { ++clicks; }));
    Frame();
    Tap({0, -64});
    EXPECT_EQ(clicks, 0);
    Tap({0, -60});
    EXPECT_EQ(clicks, 1) << "a tap on the button's edge must count";
    const auto tapWhile = [&](const auto& happen, Vector2 end = {98, 0}) {
        Pause();
        Down({98, 0});
        happen();
        Frame();
        Up(end);
    };
    tapWhile([&] { rect.Object().transform.localScale = Vector3::One * 0.95f; });
    EXPECT_EQ(clicks, 2) << "the button has shrunk under the finger";
    rect.Object().transform.localScale = Vector3::One;
    Add<TouchArea>(root, "beside", {100, 100}, {150, 0});
    tapWhile([] {}, {104, 0});
    EXPECT_EQ(clicks, 3) << "the finger has moved slightly onto the neighbouring element";
    AddButton(rect, {20, 40}, {109, 0});
    tapWhile([&] { rect.Object().transform.localScale = Vector3::One * 0.95f; });
    EXPECT_EQ(clicks, 4) << "the button has moved an inner button under the finger";
    rect.Object().transform.localScale = Vector3::One;
    tapWhile([&] { Add<TouchArea>(root, "popup", {400, 400}); });
    EXPECT_EQ(clicks, 4) << "a popup has appeared in front of the button";
}

TEST_F(EventTest, SecondTapDoesNotPressANewlyShownButton) {
    using enum Clicks;
    struct Case {
        Clicks first, second;
        float pause;  // in seconds
        bool counts;
    };
    Button* button = &AddButton(root);
    for (const auto& [first, second, pause, counts] :
         {Case{Single, Single, 0.1f, false}, Case{Single, Single, 0.6f, false}, Case{Single, Single, 0.7f, true},
          Case{Closing, Closing, 0.3f, false}, Case{Closing, Closing, 0.4f, true}, Case{Closing, Single, 0.6f, false},
          Case{Single, Closing, 0.6f, false}, Case{Quick, Quick, 0.1f, true}, Case{Single, Quick, 0.6f, false},
          Case{Quick, Single, 0.6f, false}}) {
        Pause();
        clicks = 0;
        button->clicks = first;
        Tap({0, 0});
        EXPECT_EQ(clicks, 1);
        button->Object().DestroyNow();
        button = &AddButton(root);  // another button at the same place
        button->clicks = second;
        Pause(pause - 0.04f);
        Tap({20, 0});
        EXPECT_EQ(clicks, counts ? 2 : 1) << static_cast<int>(first) << static_cast<int>(second) << " after " << pause;
    }
    Pause();
    clicks = 0;
    Tap({-90, 0});
    Tap({90, 0});
    EXPECT_EQ(clicks, 2) << "taps at different places must both count";
    Pause();
    clicks = 0;
    Tap({0, 0});
    Frame(3.0f);
    Tap({0, 0});
    EXPECT_EQ(clicks, 1) << "a tap during a long frame was meant for the screen before it";
    for (int i = 0; i < 20; ++i) Tap({0, 0});
    EXPECT_EQ(clicks, 2) << "an ignored tap must not extend the pause";
}

TEST_F(EventTest, PressCountsOnlyIfTheButtonStayedActive) {
    Button& button = AddButton(root);
    Down({0, 0});
    button.Object().SetActive(false);
    button.Object().SetActive(true);
    Up({0, 0});
    EXPECT_EQ(clicks, 0) << "the button may have another meaning now";
    button.SetInteractable(false);
    Down({0, 0});
    button.SetInteractable(true);
    Up({0, 0});
    EXPECT_EQ(clicks, 0) << "the button was disabled when the press began";
    Tap({0, 0});
    EXPECT_EQ(clicks, 1) << "ignored presses must not block the next tap";
}

TEST_F(EventTest, ButtonIsDisabledWhileItIsBusy) {
    Button& button = AddButton(root);
    auto one = button.DisableWhileHeld();
    auto other = button.DisableWhileHeld();
    one.reset();
    Tap({0, 0});
    EXPECT_EQ(clicks, 0);
    EXPECT_EQ(button.GetRect().tint, button.disabledTint);
    button.SetInteractable(false);
    other.reset();
    EXPECT_FALSE(button.IsInteractable()) << "the screen has disabled the button meanwhile";
    button.SetInteractable(true);
    Tap({0, 0});
    EXPECT_EQ(clicks, 1);
    auto last = button.DisableWhileHeld();
    button.Object().DestroyNow();
}

struct HoverCount final : public UiBehaviour, public IHoverHandler {
    int over = 0;
    void OnPointerEnter(PointerEvent&) override { ++over; }
    void OnPointerExit(PointerEvent&) override { --over; }
};

TEST_F(EventTest, ExceptionInOneHandlerDoesNotStopOthers) {
    int faults = 0;
    const auto noted = engine.onException.Add([&](const std::string&) { ++faults; });
    Button& broken = AddButton(root, {200, 100}, {0, 300});
    AddButton(root);
    subscriptions.push_back(broken.onClick.Add([] { throw std::runtime_error("no such screen"); }));
    Down({0, 300});
    for (const auto& [kind, pointer, y] :
         {std::tuple(InputEvent::Kind::PointerUp, 0, 300.0f), std::tuple(InputEvent::Kind::PointerDown, 1, 0.0f)}) {
        InputEvent event{.kind = kind, .pointer = pointer};
        event.position = {500, 1000 + y};
        stage.input.Push(event);
    }
    Frame(0.02f);
    EXPECT_EQ(faults, 1);
    EXPECT_FALSE(ui.events.IsUsed(0));
    EXPECT_TRUE(ui.events.IsUsed(1)) << "the second finger went down in the same frame";
}

TEST_F(EventTest, OnlyTheMouseKeepsHoveringAfterAClick) {
    const auto& hover = *Add<TouchArea, HoverCount>(root, "hover").Object().Get<HoverCount>();
    Frame();
    Down({0, 0});
    EXPECT_EQ(hover.over, 1);
    Up({0, 0});
    EXPECT_EQ(hover.over, 0) << "a lifted finger must not hover";
    for (const auto kind : {InputEvent::Kind::PointerDown, InputEvent::Kind::PointerUp}) {
        InputEvent mouse{.kind = kind, .pointer = InputEvent::MousePointer};
        mouse.position = {500, 1000};
        stage.input.Push(mouse);
        Frame(0.02f);
        EXPECT_EQ(hover.over, 1);
    }
}

TEST_F(EventTest, CanvasGroupControlsInputForItsChildren) {
    RectTransform& panel = Add<CanvasGroup>(root, "panel", {500, 500});
    auto& group = *panel.Object().Get<CanvasGroup>();
    AddButton(root);
    root.Children().back()->Object().SetParent(panel.Object());
    AddButton(panel, {200, 100});
    group.interactable = false;
    Tap({0, 0});
    EXPECT_EQ(clicks, 0);
    EXPECT_FALSE(ui.events.IsUsed(0)) << "the finger has been lifted";
    group.interactable = true;
    group.blocksPointer = false;
    Frame();
    Down({0, 0});
    EXPECT_FALSE(ui.events.IsUsed(0)) << "the touch must pass through the group";
    Up({0, 0});
    EXPECT_EQ(clicks, 0);
    group.blocksPointer = true;
    Frame();
    Down({0, 0});
    EXPECT_TRUE(ui.events.IsUsed(0));
    Up({0, 0});
    EXPECT_EQ(clicks, 1);
}

TEST_F(EventTest, TapHitsTheFrontCanvasOfTheSameDepth) {
    AddButton(root);
    Canvas& popup = engine.scenes.Create("Popup").Add<Canvas>();
    popup.camera->depth = canvas.camera->depth;
    Add<TouchArea>(popup.GetRect(), "panel", {300, 300});
    Frame();
    Tap({0, 0});
    EXPECT_EQ(clicks, 0);
    // Hiding the first canvas and showing it again must bring it to the front.
    canvas.Object().SetActive(false);
    canvas.Object().SetActive(true);
    Frame();
    Tap({0, 0});
    EXPECT_EQ(clicks, 1);
}

TEST_F(EventTest, NestedCanvasFitsTheScreen) {
    canvas.Object().Add<CanvasScaler>().match = CanvasScaler::Match::Phone;
    SceneObject& page = root.Object().CreateChild("page");
    page.transform.localScale = Vector3::One * 0.5f;
    auto& inner = page.CreateChild("Inner").Add<Canvas>();
    Frame();
    const auto corners = inner.GetRect().WorldCorners();
    EXPECT_NEAR(corners[1].y - corners[0].y, 2.0f * inner.camera->orthographicSize, 0.1f);
}

TEST_F(EventTest, GesturesFollowTheFirstFinger) {
    GestureHost& host = GestureHost::Of(engine);
    SwipeGesture swipe;
    PanGesture pan;
    int swipes = 0;
    Vector2 panned;
    const auto swiped = swipe.onChanged.Add([&](const Gesture&) { ++swipes; });
    const auto moved = pan.onChanged.Add([&](const Gesture& gesture) { panned += gesture.Delta(); });
    host.Add(swipe);
    host.Add(pan);
    Drag({0, 0}, {200, 0});
    EXPECT_EQ(swipes, 1) << "two inches in a tenth of a second are a swipe";
    EXPECT_EQ(panned, Vector2(200, 0));
    Drag({0, 0}, {30, 0});
    EXPECT_EQ(swipes, 1);
    EXPECT_EQ(panned, Vector2(230, 0));

    AddButton(root);
    host.isCaptured = [](const SceneObject* touched) { return touched != nullptr; };
    Drag({0, 0}, {200, 0});
    EXPECT_EQ(swipes, 1) << "a swipe that begins on a button must not count";
    Drag({0, 300}, {200, 300});
    EXPECT_EQ(swipes, 2);
    Down({0, 300});
    clock->Advance(1.0);
    Up({120, 300});
    EXPECT_EQ(swipes, 3) << "a slow frame must not make a swipe seem slow";
    host.RemoveAll();
    Drag({0, 300}, {200, 300});
    EXPECT_EQ(swipes, 3);
}

TEST_F(EventTest, MouseCountsAsOneFinger) {
    AddButton(root);
    InputEvent mouse{.kind = InputEvent::Kind::PointerDown, .pointer = InputEvent::MousePointer};
    mouse.position = {500, 1000};
    stage.input.Push(mouse);
    Frame(0.02f);
    ASSERT_EQ(stage.input.Touches().size(), 1u);
    EXPECT_TRUE(ui.events.IsUsed(stage.input.Touches()[0].fingerId));
}

TEST_F(EventTest, FrontCanvasBlocksTheCanvasesBehindIt) {
    AddButton(root);
    Canvas& popup = engine.scenes.Create("Popup").Add<Canvas>();
    popup.camera->depth = canvas.camera->depth + 1;
    Add<TouchArea>(popup.GetRect(), "dim", {1000, 2000});
    Frame();
    Tap({0, 0});
    EXPECT_EQ(clicks, 0);
    popup.Object().SetActive(false);
    Tap({0, 0});
    EXPECT_EQ(clicks, 1);
}

TEST_F(EventTest, AButtonMayDestroyItsScreen) {
    Button& button = AddButton(root);
    const Ref<Button> kept = &button;
    subscriptions.push_back(button.onClick.Add([&] { canvas.Object().Destroy(); }));
    Tap({0, 0});
    EXPECT_FALSE(kept);
    Tap({0, 0});
    EXPECT_EQ(clicks, 1);
}

TEST_F(EventTest, ScrollingPressesNoButtonAndSlowsDownGradually) {
    RectTransform& list = Add<TouchArea, ScrollArea>(root, "list", {400, 600});
    auto& area = *list.Object().Get<ScrollArea>();
    area.content = &Add(list, "content", {400, 2000});
    AddButton(*area.content, {400, 2000});
    area.SetNormalizedPosition({0, 1});
    EXPECT_EQ(area.Offset().y, 0);
    Drag({0, 0}, {0, 200});
    EXPECT_EQ(clicks, 0);
    const float released = area.Offset().y;
    EXPECT_NEAR(released, 200, 60);
    for (int i = 0; i < 200; ++i) Frame(0.02f);
    EXPECT_GT(area.Offset().y, released + 50);
    EXPECT_EQ(area.Velocity(), Vector2());
    // If the list is dragged beyond its end, it must spring back.
    area.SetOffset({0, 1390});
    Drag({0, 0}, {0, 280});
    for (int i = 0; i < 100; ++i) Frame(0.02f);
    EXPECT_NEAR(area.Offset().y, 1400, 0.5f);
    // The mouse wheel must not scroll the list beyond its end.
    InputEvent wheel{.kind = InputEvent::Kind::Scroll, .pointer = InputEvent::MousePointer};
    wheel.position = {500, 1000};
    wheel.scroll = {0, 100};
    stage.input.Push(wheel);
    Frame(0.02f);
    EXPECT_EQ(area.Offset().y, 0);
}

TEST_F(EventTest, TouchingAMovingListStopsItWithoutAClick) {
    RectTransform& list = Add<TouchArea, ScrollArea>(root, "list", {400, 600});
    auto& area = *list.Object().Get<ScrollArea>();
    area.content = &Add(list, "content", {400, 9000});
    AddButton(*area.content, {400, 9000});
    area.SetVelocity({0, 2000});
    Frame(0.02f);
    Down({0, 0});
    const float held = area.Offset().y;
    Frame(0.02f);
    EXPECT_EQ(area.Offset().y, held);
    Up({0, 0});
    EXPECT_EQ(clicks, 0);
    Tap({0, 0});
    EXPECT_EQ(clicks, 1) << "the list has stopped, so its button must work";
}

TEST_F(EventTest, ScrollbarShowsAndChangesThePosition) {
    SceneObject& list = ui.views.Get("Scroll").Create(root.Object());
    EXPECT_EQ(list.Find("verticalBar"), nullptr);
    SceneObject& example = ui.views.Get("ExampleRules").Create(root.Object());
    auto& area = *example.GetInChildren<ScrollArea>();
    const auto& handle = *area.verticalBar->handle;
    Frame(0.02f);
    Frame(0.02f);
    EXPECT_EQ(handle.AnchorMax().y, 1);
    EXPECT_NEAR(handle.Size().y / area.GetRect().Size().y, area.GetRect().Size().y / area.content->Size().y, 0.05f);
    const Vector3 corner = area.verticalBar->GetRect().WorldCorners()[0];
    const float scale = root.Object().transform.localScale.x;
    Tap(Vector2{corner.x + 2, corner.y + 2} / scale);
    EXPECT_FLOAT_EQ(area.NormalizedPosition().y, 0);
    EXPECT_EQ(handle.AnchorMin().y, 0);
}

TEST_F(EventTest, HorizontalListPassesVerticalDragsToItsParent) {
    RectTransform& outer = Add<TouchArea, ScrollArea>(root, "outer", {400, 600});
    auto& down = *outer.Object().Get<ScrollArea>();
    down.content = &Add(outer, "content", {400, 2000});
    RectTransform& inner = Add<TouchArea, ScrollArea>(*down.content, "inner", {400, 2000});
    auto& across = *inner.Object().Get<ScrollArea>();
    across.content = &Add(inner, "content", {1000, 2000});
    across.horizontal = true;
    across.vertical = false;
    Frame();
    down.SetOffset({});
    across.SetOffset({});
    Drag({0, 0}, {0, 150});
    EXPECT_GT(down.Offset().y, 50);
    EXPECT_EQ(across.Offset().x, 0);
    const float before = down.Offset().y;
    down.Stop();
    Drag({0, 0}, {-150, 0});
    EXPECT_GT(across.Offset().x, 50);
    EXPECT_NEAR(down.Offset().y, before, 1);
    // Scrolling to the right with two fingers on a touchpad must show what is on the right.
    across.SetOffset({});
    InputEvent wheel{.kind = InputEvent::Kind::Scroll, .pointer = InputEvent::MousePointer};
    wheel.position = {500, 1000};
    wheel.scroll = {1, 0};
    stage.input.Push(wheel);
    Frame();
    EXPECT_GT(across.Offset().x, 0);
    across.SetOffset({});
    across.wheel = false;
    stage.input.Push(wheel);
    Frame();
    EXPECT_EQ(across.Offset().x, 0);
}

TEST_F(EventTest, ASliderFollowsTheFinger) {
    RectTransform& rect = Add<TouchArea, Slider>(root, "slider", {200, 50});
    auto& slider = *rect.Object().Get<Slider>();
    slider.handle = &Add(rect, "handle", {20, 20});
    slider.SetRange(0, 10, true);
    std::vector<float> values;
    const auto subscription = slider.onChanged.Add([&](float value) { values.push_back(value); });
    Frame();
    Drag({0, 0}, {300, 0});
    EXPECT_THAT(values, testing::ElementsAre(5, 9, 10));
    EXPECT_EQ(slider.handle->AnchorMin().x, 1);
}

TEST_F(EventTest, ProgressBarPassesTapsToTheButtonBehindIt) {
    Button& card = AddButton(root, {400, 400});
    auto& bar = *ui.views.Get("Progress").Create(card.Object()).Get<Slider>();
    bar.SetValue(0.25f);
    Frame();
    Tap({100, 0});
    EXPECT_EQ(bar.Value(), 0.25f);
    EXPECT_EQ(clicks, 1);
}

}  // namespace
