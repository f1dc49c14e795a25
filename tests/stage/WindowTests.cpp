#include <SDL.h>

#include "stage/Stage.h"
#include "stage/pictures/PictureSettings.h"
#include "tests/stage/UnseenWindowTest.h"

using namespace Platform;

namespace {

class WindowTest : public UnseenWindowTest {
protected:
    // As it opens when nobody asks for a size.
    static StageSettings Usual() {
        StageSettings settings = PictureSettings().BySize().front().stage;
        settings.smoothing = Smoothing::Off;
        settings.audible = false;
        return settings;
    }

    Engine engine;
    const Stage& stage = Stage::Create(engine, Usual());
};

TEST_F(WindowTest, TakesItsShareOfTheDesktop) {
    SDL_Rect desktop;
    ASSERT_EQ(SDL_GetDisplayUsableBounds(0, &desktop), 0);
    EXPECT_EQ(stage.screen.Width(), desktop.w * 3 / 4);
    EXPECT_EQ(stage.screen.Height(), desktop.h * 3 / 4);
}

}  // namespace
