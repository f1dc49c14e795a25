#include "app/scenes/ScriptedManager.h"
#include "gameplay/rules/loop/GameLoopController.h"
#include "tests/app/Appearance.h"
#include "tests/app/DayOfWeek.h"
#include "tests/app/EveryScreen.h"
#include "tests/app/ServedGameTest.h"

namespace App {
namespace {

using Marrowvale::HubTab;
using Size = std::pair<int, int>;

constexpr Size Phone{540, 1170}, Desktop{1280, 800};

void Resize(const Platform::Engine& engine, const Size& size) {
    Platform::Stage::Of(engine)->screen.Set(size.first, size.second, Platform::Screen::UsualDpi);
}

class TurnedWindowTest : public ServedGameTest {
protected:
    // Sets the servers' clock to a Thursday. On other days, more countdowns would show seconds, and the test can't
    // compare texts that change all the time.
    TurnedWindowTest()
        : ServedGameTest({.patience = std::chrono::hours(1),
                          .clock = [lead = LeadToNoon(3)] { return Marrowvale::DeviceUtcNow() + lead; }}) {}

    using Seen = std::map<std::string, Appearance>;
    // Opens every screen in a window of the size `atFirst`, resizes the window to `then`, and returns what the screens
    // look like afterwards. Pages of the hub are hidden while the window is resized, to check that hidden pages adapt,
    // too.
    Seen SeeEveryScreen(const Size& atFirst, const Size& then) {
        Resize(engine, atFirst);
        Restart();
        EXPECT_TRUE(PassUntilInHub());
        Pass(1);
        Seen seen;
        VisitEveryScreen(*this, [&](const std::string& screen) {
            const bool isPage = screen.starts_with("page ");
            const auto page = isPage ? static_cast<HubTab>(std::stoi(screen.substr(5))) : HubTab::Home;
            Pass(0.3);
            if (isPage) Hub().GoTo(page == HubTab::Home ? HubTab::Shop : HubTab::Home);
            if (isPage) Pass(0.3);
            Resize(engine, then);
            if (isPage) Pass(0.1);
            if (isPage) Hub().GoTo(page);
            Pass(0.7);
            PassFrame(true);
            seen.emplace(screen, Appearance(engine));
            Resize(engine, atFirst);
        });
        return seen;
    }
};

TEST_F(TurnedWindowTest, ResizedScreensLookAsIfNewlyOpened) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    secondsOfFrame = 0.05;
    const Seen wanted = SeeEveryScreen(Desktop, Desktop), turned = SeeEveryScreen(Phone, Desktop),
               wantedLater = SeeEveryScreen(Desktop, Desktop);
    size_t elements = 0;
    for (const auto& [screen, appearance] : turned) {
        elements += appearance.Count();
        for (const std::string& difference : appearance.DifferencesTo(wanted.at(screen), wantedLater.at(screen)))
            ADD_FAILURE() << screen << difference;
    }
    EXPECT_GT(elements, 5000u);
}

// Plays the same match every time, and resizes the window after a second. Returns what the match looks like five
// seconds later.
Appearance SeeMatch(const Size& atFirst, const Size& then) {
    const TemporaryFolder device;
    auto* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
    engine.random.seed(5);
    Platform::Stage::Create(engine, {.display = Platform::StageSettings::Display::None});
    engine.application.dataPath = device.path;
    Resize(engine, atFirst);
    const auto& scene = engine.scenes.Create("Scene").Add<Marrowvale::ScriptedManager>(SceneOptions{});
    const auto pass = [&](double seconds) {
        for (const double end = engine.time.time + seconds; engine.time.time < end;) {
            clock->Advance(1.0 / 60.0);
            engine.RunFrame();
        }
    };
    const auto hasBegun = [&] { return scene.World().GameLoop() && scene.World().GameLoop()->Object().IsActive(); };
    for (int i = 0; i < 60'000 && !hasBegun(); ++i) {
        pass(0.01);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_TRUE(hasBegun());
    pass(1);
    Resize(engine, then);
    pass(5);
    return Appearance(engine);
}

TEST(TurnedMatchTest, ResizedMatchLooksAsIfNewlyStarted) {
    const Appearance wanted = SeeMatch(Desktop, Desktop), turned = SeeMatch(Phone, Desktop);
    for (const std::string& difference : turned.DifferencesTo(wanted, wanted)) ADD_FAILURE() << difference;
    EXPECT_GT(turned.Count(), 50u);
}

}  // namespace
}  // namespace App
