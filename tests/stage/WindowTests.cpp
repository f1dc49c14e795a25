#include <SDL.h>

#include "stage/Stage.h"
#include "stage/pictures/PictureSettings.h"
#include "tests/stage/UnseenWindowTest.h"

using namespace Platform;

namespace {

class WindowTest : public UnseenWindowTest {
protected:
    // Returns the window settings for users who haven't chosen a size.
    static StageSettings Usual() {
        StageSettings settings = PictureSettings().SplitBySize().front().stage;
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
    Stage& stage = Stage::Create(engine, Usual());
};

TEST_F(WindowTest, OpensAtNineTenthsOfALaptopsDesktop) {
    SDL_Rect desktop;
    ASSERT_EQ(SDL_GetDisplayUsableBounds(0, &desktop), 0);
    ASSERT_EQ(desktop.h, 768) << "this test needs a desktop as high as a laptop's";
    EXPECT_EQ(stage.screen.Width(), desktop.w * 9 / 10);
    EXPECT_EQ(stage.screen.Height(), desktop.h * 9 / 10);
}

// The game's window must never be smaller on a larger desktop.
TEST(WindowSizeTest, IsNoSmallerOnALargerDesktop) {
    const std::pair<int, int> desktops[] = {{720, 1280},  {768, 1366},  {800, 1280},  {1024, 600},  {1024, 768},
                                            {1080, 1920}, {1280, 720},  {1280, 768},  {1280, 800},  {1366, 728},
                                            {1366, 768},  {1440, 900},  {1600, 900},  {1680, 1050}, {1920, 1080},
                                            {1920, 1200}, {2560, 1080}, {2560, 1440}, {3840, 2160}};
    for (const auto& small : desktops) {
        const auto [width, height] = Window::SizeOn(small.first, small.second);
        EXPECT_GE(width, small.first * 3 / 4);
        EXPECT_GE(height, small.second * 3 / 4);
        for (const auto& large : desktops) {
            if (large.first < small.first || large.second < small.second) continue;
            const auto [wide, high] = Window::SizeOn(large.first, large.second);
            EXPECT_TRUE(wide >= width && high >= height)
                << large.first << "x" << large.second << " has a smaller window than " << small.first << "x"
                << small.second;
        }
    }
    EXPECT_EQ(Window::SizeOn(1920, 1080), std::pair(1440, 810));
}

TEST(WindowBeatTest, FollowsTheDisplayIfFramesWouldBeShownUnevenly) {
    for (const int even : {0, 50, 59, 60, 61, 239, 240}) EXPECT_EQ(Window::FrameRateOn(even, 60), 60) << even;
    for (const int uneven : {75, 100, 119, 120, 144, 165, 180, 200}) EXPECT_GT(Window::FrameRateOn(uneven, 60), uneven);
    EXPECT_EQ(Window::FrameRateOn(144, 30), 30) << "a lower frame rate must be possible on request";
}

TEST_F(WindowTest, PausesOnlyWhileMinimized) {
    struct Listener : Behaviour {
        void OnPause(bool paused) override { heard.push_back(paused); }
        std::vector<bool> heard;
    };
    const auto& heard = engine.scenes.Create("listener").Add<Listener>().heard;
    Tell(SDL_WINDOWEVENT_MAXIMIZED);
    Tell(SDL_WINDOWEVENT_RESTORED);
    EXPECT_TRUE(heard.empty());
    Tell(SDL_WINDOWEVENT_MINIMIZED);
    Tell(SDL_WINDOWEVENT_RESTORED);
    EXPECT_EQ(heard, (std::vector{true, false}));
}

TEST_F(WindowTest, RunsAtTenFramesPerSecondWhileMinimised) {
    engine.RunFrame();
    const int usual = engine.frameRate;
    Tell(SDL_WINDOWEVENT_MINIMIZED);
    EXPECT_EQ(engine.frameRate, usual) << "a match is still going on";
    stage.device.mayRest = true;
    engine.RunFrame();
    EXPECT_EQ(engine.frameRate, 10);
    Tell(SDL_WINDOWEVENT_RESTORED);
    EXPECT_EQ(engine.frameRate, usual) << "at once";
}

TEST_F(WindowTest, KeepsTheScreenOnOnlyWhileFocused) {
    EXPECT_FALSE(SDL_IsScreenSaverEnabled());
    Tell(SDL_WINDOWEVENT_FOCUS_LOST);
    EXPECT_TRUE(SDL_IsScreenSaverEnabled());
    Tell(SDL_WINDOWEVENT_FOCUS_GAINED);
    EXPECT_FALSE(SDL_IsScreenSaverEnabled());
}

// The V key types "м" on a Russian keyboard, but Ctrl+V must still paste.
TEST_F(WindowTest, ShortcutsWorkOnNonLatinKeyboards) {
    SDL_Event press{.type = SDL_KEYDOWN}, letter{.type = SDL_TEXTINPUT};
    press.key.keysym = {.scancode = SDL_SCANCODE_V, .sym = 0x43C, .mod = KMOD_LCTRL, .unused = 0};
    SDL_utf8strlcpy(letter.text.text, "м", sizeof letter.text.text);
    SDL_PushEvent(&press);
    SDL_PushEvent(&letter);
    engine.RunFrame();
    ASSERT_EQ(stage.input.Events().size(), 1u) << "the shortcut must not type a letter";
    EXPECT_EQ(stage.input.Events().front().key, Key::V);
}

}  // namespace
