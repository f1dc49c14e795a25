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
    void Tell(SDL_WindowEventID what) {
        SDL_Event event{.type = SDL_WINDOWEVENT};
        event.window.event = static_cast<Uint8>(what);
        SDL_PushEvent(&event);
        engine.RunFrame();
    }

    Engine engine;
    const Stage& stage = Stage::Create(engine, Usual());
};

TEST_F(WindowTest, TakesItsShareOfTheDesktop) {
    SDL_Rect desktop;
    ASSERT_EQ(SDL_GetDisplayUsableBounds(0, &desktop), 0);
    ASSERT_EQ(desktop.h, 768) << "as of a laptop";
    EXPECT_EQ(stage.screen.Width(), desktop.w * 9 / 10);
    EXPECT_EQ(stage.screen.Height(), desktop.h * 9 / 10);
}

TEST_F(WindowTest, KeepsTheScreenBrightOnlyWhileItCanBeSeen) {
    EXPECT_FALSE(SDL_IsScreenSaverEnabled());
    Tell(SDL_WINDOWEVENT_MINIMIZED);
    EXPECT_TRUE(SDL_IsScreenSaverEnabled());
    Tell(SDL_WINDOWEVENT_RESTORED);
    EXPECT_FALSE(SDL_IsScreenSaverEnabled());
}

}  // namespace
