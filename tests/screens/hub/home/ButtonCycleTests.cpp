#include <gmock/gmock.h>

#include "screens/hub/home/UIMainMenuViewController.h"
#include "tests/ui/ScriptedPlayer.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {
namespace {

using Platform::Vector3;
using State = MainMenuButtonCycleState;

class ButtonCycleTest : public testing::Test {
protected:
    static constexpr Vector3 Start{-200.0f, 50.0f, 0.0f}, Final{100.0f, 50.0f, 0.0f};

    UIMainMenuButtonCycle Cycle(State initial, UIMainMenuButtonCycle::Durations durations) {
        return {button, initial, Start, Final, durations};
    }
    float Position() const { return button.Object().transform.Position().x; }

    ScriptedPlayer player;
    Platform::RectTransform& button = player.engine.scenes.Active().Create("Button").Add<Platform::RectTransform>();
};

TEST_F(ButtonCycleTest, StaysInEachStateForItsDuration) {
    // Not all durations are multiples of this step, so a step may go beyond the end of a state. The next state must
    // still last for its full duration.
    constexpr float Step = 0.75f;
    const std::pair<State, int> steps[] = {{State::Null, 3},   {State::Exposed, 4},  {State::Hiding, 2},
                                           {State::Hidden, 6}, {State::Entering, 3}, {State::Exposed, 4}};
    UIMainMenuButtonCycle cycle =
        Cycle(State::Null, {.hidden = 4.0f, .hiding = 1.0f, .exposed = 3.0f, .entering = 2.0f});
    for (const auto& [state, count] : steps) {
        for (int i = 0; i < count; ++i) {
            EXPECT_EQ(cycle.CurrentState(), state) << "step " << i;
            cycle.Update(Step);
        }
    }
    EXPECT_EQ(cycle.CurrentState(), State::Hiding);
}

TEST_F(ButtonCycleTest, MovesTheOfferButtonInAndOut) {
    auto& screen = player.engine.scenes.Active().Create("Screen");
    screen.Add<Platform::Canvas>();
    screen.Add<UI::CanvasView>();
    auto& view = screen.CreateChild("Home").Add<UIMainMenuView>();
    const auto enter = [&] {
        view.RegisterButtonAnimationCycle(
            UIMainMenuView::OfferButtonCycle,
            Cycle(State::Entering, {.hidden = 1.0f, .hiding = 1.0f, .exposed = 1.0f, .entering = 1.0f}));
    };
    enter();
    EXPECT_EQ(Position(), Start.x);
    player.See(0.5);
    EXPECT_GT(Position(), Start.x);
    EXPECT_LT(Position(), Final.x);
    enter();  // replaces the first animation cycle
    EXPECT_EQ(Position(), Start.x);
    player.See(1.5);
    EXPECT_EQ(Position(), Final.x);
    player.See(2.0);
    EXPECT_EQ(Position(), Start.x);
    view.UnregisterOfferButtonAnimationCycle();
    player.See(2.5);
    EXPECT_EQ(Position(), Start.x);
}

}  // namespace
}  // namespace Marrowvale
