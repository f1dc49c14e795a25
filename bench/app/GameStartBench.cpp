// Measures how long the game takes from its start to the hub, and how long the settings take to open.
#include <benchmark/benchmark.h>

#include "bench/Times.h"
#include "bench/app/BenchedGame.h"
#include "screens/shop/wallet/UIWalletViewController.h"

namespace {

const std::filesystem::path& Folder() {
    static const TemporaryFolder folder;
    return folder.path;
}

// Presses or releases a button at its middle, and runs one frame.
void Touch(BenchedGame& game, const Platform::Button& button, Platform::InputEvent::Kind kind) {
    const auto& rect = *button.Object().Get<Platform::RectTransform>();
    const auto corners = rect.WorldCorners();
    const auto point = rect.GetCanvas()->camera->WorldToScreenPoint((corners[0] + corners[2]) * 0.5f);
    Platform::InputEvent event;
    event.kind = kind;
    event.position = {point.x, point.y};
    Platform::Stage::Of(game.engine)->input.Push(event);
    game.engine.RunFrame();
}

// Measures the start of the game for a returning player, whose account and downloads are already on the device.
void GameStart(benchmark::State& state) {
    {
        BenchedGame game(Folder());
    }
    for (auto _ : state) {
        auto game = std::make_unique<BenchedGame>(Folder());
        state.PauseTiming();
        game.reset();
        state.ResumeTiming();
    }
}
BENCHMARK(GameStart)
    ->Unit(benchmark::kMillisecond)
    ->Iterations(Bench::Times(3))
    ->MeasureProcessCPUTime()
    ->UseRealTime();

// Measures the time from lifting the finger off the settings button until the settings are on the screen.
void TapOnSettings(benchmark::State& state) {
    using Kind = Platform::InputEvent::Kind;
    BenchedGame game(Folder());
    game.Rest();
    std::vector<Marrowvale::UIWalletView*> wallets;
    for (const auto& scene : game.engine.scenes.Loaded()) {
        for (const auto& root : scene->Roots()) root->CollectInChildren(wallets);
    }
    const Platform::Button& settings = *wallets.at(0)->buttonOptions;
    for (auto _ : state) {
        state.PauseTiming();
        game.Pass(1.0);
        Touch(game, settings, Kind::PointerDown);
        state.ResumeTiming();
        Touch(game, settings, Kind::PointerUp);
        state.PauseTiming();
        if (!game.Sees("Settings")) throw std::runtime_error("the settings did not open");
        game.Pass(0.5);  // because the screen can't be closed while it is still opening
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
BENCHMARK(TapOnSettings)->Unit(benchmark::kMillisecond)->Iterations(Bench::Times(10));

}  // namespace
