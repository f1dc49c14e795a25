#include "screens/hub/home/AppQuitter.h"

#include <SDL.h>

#include "stage/Stage.h"
#include "tests/stage/UnseenWindowTest.h"

using namespace Platform;

namespace {

class AppQuitterTest : public UnseenWindowTest {
protected:
    bool IsQuittingAfter(double seconds) {
        for (constexpr double Frame = 1.0 / 60.0; seconds > 0.0 && !engine.IsQuitting(); seconds -= Frame) {
            clock.Advance(Frame);
            engine.RunFrame();
        }
        return engine.IsQuitting();
    }

private:
    ManualClock& clock = *new ManualClock;

protected:
    Engine engine{std::unique_ptr<Clock>(&clock)};
    Stage& stage = Stage::Create(engine, {.smoothing = Smoothing::Off, .audible = false});
};

// SDL can't minimise a hidden window, just as it can't minimise a window on a tiling desktop. Both keep the focus.
TEST_F(AppQuitterTest, EndsTheGameIfTheWindowCannotBeMinimised) {
    Marrowvale::AppQuitter::QuitUtil::Quit(engine);
    EXPECT_TRUE(IsQuittingAfter(2));
}

TEST_F(AppQuitterTest, KeepsTheGameIfThePlayerRestoresTheWindowAtOnce) {
    Marrowvale::AppQuitter::QuitUtil::Quit(engine);
    for (const bool hasFocus : {false, true}) stage.device.SetFocus(hasFocus);
    EXPECT_FALSE(IsQuittingAfter(2));
}

TEST_F(AppQuitterTest, KeepsTheGameIfTheDesktopReportsThatTheWindowIsMinimised) {
    Marrowvale::AppQuitter::QuitUtil::Quit(engine);
    EXPECT_FALSE(IsQuittingAfter(0.5));
    SDL_Event event{.type = SDL_WINDOWEVENT};
    event.window.event = SDL_WINDOWEVENT_MINIMIZED;
    SDL_PushEvent(&event);
    EXPECT_FALSE(IsQuittingAfter(2));
}

TEST_F(AppQuitterTest, EndsTheGameIfTheMouseOnlyReachesAnotherWindow) {
    Marrowvale::AppQuitter::QuitUtil::Quit(engine);
    EXPECT_FALSE(IsQuittingAfter(0.5));
    stage.device.SetFocus(false);
    EXPECT_TRUE(IsQuittingAfter(2));
}

}  // namespace
