// From the start of the program to the hub, with the local back-end in the same process. Nothing is drawn, which a
// graphics card would do.
#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>
#include <stdexcept>

#include "app/client/ShowGame.h"
#include "platform/stage/Stage.h"
#include "ui/framework/views/ScreenTree.h"
#include "ui/screens/shop/wallet/UIWalletViewController.h"

namespace {

const std::filesystem::path& Folder() {
    static const std::filesystem::path folder = std::filesystem::temp_directory_path() / "game-start-bench";
    return folder;
}

// The game of a player who is in the hub.
class Game {
public:
    Game() {
        engine.application.dataPath = Folder();
        Platform::StageSettings stage;
        stage.display = Platform::StageSettings::Display::None;
        stage.audible = false;
        App::OpenGame(engine, stage, {.seed = 5, .isScripted = true, .knowsHowToPlay = true});
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
        while (!Sees("[PLAY]") || Sees("LoadingView")) {
            if (std::chrono::steady_clock::now() > end) throw std::runtime_error("The hub does not come");
            engine.RunFrame();
        }
    }
    // What moves on the screens comes to rest.
    void Pass(double seconds) {
        for (const double end = engine.time.unscaledTime + seconds; engine.time.unscaledTime < end;) engine.RunFrame();
    }
    bool Sees(const char* text) { return Marrowvale::UI::DescribeScreens(engine).find(text) != std::string::npos; }
    // The frame in which a finger comes to the middle of a button, or leaves it.
    void Touch(const Platform::Button& button, Platform::InputEvent::Kind kind) {
        const auto& rect = *button.Object().Get<Platform::RectTransform>();
        const auto corners = rect.WorldCorners();
        const auto point = rect.GetCanvas()->camera->WorldToScreenPoint((corners[0] + corners[2]) * 0.5f);
        Platform::InputEvent event;
        event.kind = kind;
        event.position = {point.x, point.y};
        Platform::Stage::Of(engine)->input.Push(event);
        engine.RunFrame();
    }

    Platform::Engine engine;
};

// A player who comes back: his account and what he has downloaded are there.
void GameStart(benchmark::State& state) {
    std::filesystem::remove_all(Folder());
    Game();
    for (auto _ : state) Game();
}
BENCHMARK(GameStart)->Unit(benchmark::kMillisecond)->Iterations(3)->MeasureProcessCPUTime()->UseRealTime();

// From the finger that leaves the settings' button to the end of the frame that has them.
void TapOnSettings(benchmark::State& state) {
    using Kind = Platform::InputEvent::Kind;
    Game game;
    std::vector<Marrowvale::UIWalletView*> wallets;
    for (const auto& scene : game.engine.scenes.Loaded()) {
        for (const auto& root : scene->Roots()) root->CollectInChildren(wallets);
    }
    const Platform::Button& settings = *wallets.at(0)->buttonOptions;
    for (auto _ : state) {
        state.PauseTiming();
        game.Pass(1.0);
        game.Touch(settings, Kind::PointerDown);
        state.ResumeTiming();
        game.Touch(settings, Kind::PointerUp);
        state.PauseTiming();
        if (!game.Sees("Settings")) throw std::runtime_error("The settings do not come");
        Platform::InputEvent back;
        back.kind = Kind::KeyDown;
        back.key = Platform::Key::Escape;
        Platform::Stage::Of(game.engine)->input.Push(back);
        back.kind = Kind::KeyUp;
        Platform::Stage::Of(game.engine)->input.Push(back);
        while (game.Sees("Settings")) game.engine.RunFrame();
        state.ResumeTiming();
    }
}
BENCHMARK(TapOnSettings)->Unit(benchmark::kMillisecond)->Iterations(10);

}  // namespace
