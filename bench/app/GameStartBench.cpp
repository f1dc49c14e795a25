// From the start of the program to the hub, with the local back-end in the same process. Nothing is drawn, which a graphics card
// would do.
#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>
#include <stdexcept>

#include "app/client/ShowGame.h"
#include "ui/framework/views/ScreenTree.h"

namespace {

const std::filesystem::path& Folder() {
    static const std::filesystem::path folder = std::filesystem::temp_directory_path() / "game-start-bench";
    return folder;
}

void StartGame() {
    Platform::Engine engine;
    engine.application.dataPath = Folder();
    Platform::StageSettings stage;
    stage.display = Platform::StageSettings::Display::None;
    stage.audible = false;
    App::OpenGame(engine, stage, {.seed = 5, .isScripted = true, .knowsHowToPlay = true});
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
    const auto isInHub = [&engine] {
        const std::string seen = Marrowvale::UI::DescribeScreens(engine);
        return seen.find("[PLAY]") != seen.npos && seen.find("LoadingView") == seen.npos;
    };
    while (!isInHub()) {
        if (std::chrono::steady_clock::now() > end) throw std::runtime_error("The hub does not come");
        engine.RunFrame();
    }
}

// A player who comes back: his account and what he has downloaded are there.
void GameStart(benchmark::State& state) {
    std::filesystem::remove_all(Folder());
    StartGame();
    for (auto _ : state) StartGame();
}
BENCHMARK(GameStart)->Unit(benchmark::kMillisecond)->Iterations(3)->MeasureProcessCPUTime()->UseRealTime();

}  // namespace
