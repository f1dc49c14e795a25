#include "screens/hub/home/AppQuitter.h"

#include "stage/Stage.h"
#include "tests/stage/UnseenWindowTest.h"

using namespace Platform;

namespace {

class AppQuitterTest : public UnseenWindowTest {
protected:
    bool IsQuittingAfterSomeSeconds() {
        for (int frame = 0; frame < 20 && !engine.IsQuitting(); ++frame) {
            clock.Advance(0.1);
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
    EXPECT_TRUE(IsQuittingAfterSomeSeconds());
}

TEST_F(AppQuitterTest, KeepsTheGameIfThePlayerRestoresTheWindowAtOnce) {
    Marrowvale::AppQuitter::QuitUtil::Quit(engine);
    for (const bool hasFocus : {false, true}) stage.device.SetFocus(hasFocus);
    EXPECT_FALSE(IsQuittingAfterSomeSeconds());
}

}  // namespace
