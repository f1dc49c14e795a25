#include "screens/hub/home/AppQuitter.h"

#include "stage/Stage.h"
#include "tests/stage/UnseenWindowTest.h"

using namespace Platform;

namespace {

class AppQuitterTest : public UnseenWindowTest {};

// SDL can't minimise a hidden window, just as it can't minimise a window on a tiling desktop. Both keep the focus.
TEST_F(AppQuitterTest, EndsTheGameIfTheWindowCannotBeMinimised) {
    auto* clock = new ManualClock;
    Engine engine{std::unique_ptr<Clock>(clock)};
    Stage::Create(engine, {.smoothing = Smoothing::Off, .audible = false});
    Marrowvale::AppQuitter::QuitUtil::Quit(engine);
    for (int frame = 0; frame < 20 && !engine.IsQuitting(); ++frame) {
        clock->Advance(0.1);
        engine.RunFrame();
    }
    EXPECT_TRUE(engine.IsQuitting());
}

}  // namespace
