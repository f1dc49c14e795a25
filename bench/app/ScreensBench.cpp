// Measures the longest frame while a player who owns every card opens a screen for the first time.
#include <benchmark/benchmark.h>

#include "backend/storage/Script.h"
#include "bench/Times.h"
#include "bench/app/BenchedGame.h"
#include "platform/data/Files.h"
#include "screens/UIViewControllerFactory.h"

namespace {

using Marrowvale::HubTab;

// Returns the folder with the data of a player who owns every card. All benchmarks in this file share this player, who
// is created by the first call.
const std::filesystem::path& Collector() {
    static const auto folder = [] {
        auto made = std::make_unique<TemporaryFolder>();
        {
            BenchedGame game(made->path);
        }
        Backend::RunScript(*made / "backend",
                           Platform::ReadFile(Platform::AssetsFolder().parent_path() / "tools/states/collector.sql"));
        return made;
    }();
    return folder->path;
}

template <class Open>
void OpenScreen(benchmark::State& state, Open open) {
    for (auto _ : state) {
        BenchedGame game(Collector());
        game.Rest();
        const double touch = game.Measure([&] { open(game); });
        state.SetIterationTime(std::max(touch, game.Pass(2.0)));
    }
}

auto Page(HubTab tab) {
    return [tab](BenchedGame& game) { game.Hub().GoTo(tab); };
}
// Returns a function that opens the screen with this name.
auto Screen(const char* name) {
    return [name](BenchedGame& game) {
        Marrowvale::RequestWords request(game.Hub(), {});
        game.Hub().PresentViewController(game.game->Initializer()->Screens()->ByName().at(name)(request));
    };
}

#define SCREEN(name, open)                    \
    BENCHMARK_CAPTURE(OpenScreen, name, open) \
        ->Unit(benchmark::kMillisecond)       \
        ->Iterations(Bench::Times(3))         \
        ->UseManualTime()
SCREEN(Team, Page(HubTab::LineUp));
SCREEN(Shop, Page(HubTab::Shop));
SCREEN(Events, Page(HubTab::Events));
SCREEN(Profile, Screen("Profile"));
SCREEN(Inbox, Screen("Inbox"));
SCREEN(League, Screen("LeagueHub"));
SCREEN(Cards, Screen("CardGallery"));
SCREEN(Settings, Screen("Settings"));

}  // namespace
