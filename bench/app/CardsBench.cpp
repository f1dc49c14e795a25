// What the frames of a phone's window take while the player looks through his cards. Run it with
// SDL_VIDEODRIVER=offscreen for a software renderer.
#include <benchmark/benchmark.h>

#include "bench/app/BenchedGame.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/model/download/ConfigCollection.h"
#include "ui/screens/cards/deck/DeckScreens.h"
#include "ui/screens/cards/deck/UICardsView.h"
#include "ui/screens/cards/widgets/UIItemCardView.h"
#include "ui/screens/hub/UIMainHubViewController.h"

namespace {

using Marrowvale::UICardsView;

using Marrowvale::HubTab;

BenchedGame& Window() {
    static const std::filesystem::path folder = std::filesystem::temp_directory_path() / "cards-bench";
    static BenchedGame game((std::filesystem::remove_all(folder), folder), BenchedGame::Display::Window);
    return game;
}

Marrowvale::UIMainHubViewController& HubOf(const BenchedGame& window) {
    return dynamic_cast<Marrowvale::UIMainHubViewController&>(
        *window.game->Initializer()->Wireframe().CurrentViewController());
}

// In seconds.
double PassFrame(BenchedGame& window) {
    const auto begin = std::chrono::steady_clock::now();
    window.engine.RunFrame();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
}

// From the tap to the page with the team's name, which has to take two frames at most.
void OpenTeam(benchmark::State& state) {
    BenchedGame& game = Window();
    for (auto _ : state) {
        HubOf(game).GoTo(HubTab::Home);
        game.Pass(1.5);
        HubOf(game).GoTo(HubTab::LineUp);
        double frames = 1.0, seconds = PassFrame(game);
        for (; !game.Sees("Team 1"); ++frames) seconds += PassFrame(game);
        state.SetIterationTime(seconds);
        state.counters["frames"] = frames;
    }
}
BENCHMARK(OpenTeam)->Unit(benchmark::kMillisecond)->Iterations(5)->UseManualTime();

// A finger that pulls a hundred rackets up and down: the time of a frame, with that of the slowest.
void ScrollHundredCards(benchmark::State& state) {
    BenchedGame& game = Window();
    HubOf(game).PresentViewController(game.game->Initializer()->Screens()->Create(
        Marrowvale::EquipCardRequest{HubOf(game), Metagame::ItemType::Racket}));
    std::vector<UICardsView*> views;
    for (const auto& scene : game.engine.scenes.Loaded()) {
        for (const auto& root : scene->Roots()) root->CollectInChildren(views);
    }
    UICardsView& view = *views.at(0);
    const auto& services = game.game->Initializer()->Screens()->services;
    const auto rackets = services.configs.ItemsConfig.GetAllItemsOfType(Metagame::ItemType::Racket);
    for (size_t i = view.cards->Children().size(); i < 100; ++i) {
        auto& card = view.card->Create<Marrowvale::UIItemCardView>(*view.cards);
        const auto data = Marrowvale::ItemCardData::Of(services, {rackets[i % rackets.size()]->Id(), 3});
        card.SetupDeckInternalCard(data, i % 7 == 0, false, i % 3 == 0);
    }
    game.Pass(1.5);
    std::vector<Platform::ScrollArea*> areas;
    view.Object().CollectInChildren(areas);
    Platform::ScrollArea& list = *areas.at(0);
    double longest = 0.0;
    float way = 25.0f;  // units a frame
    for (auto _ : state) {
        const float offset = list.Offset().y + way;
        if (offset < 0.0f || offset > list.Range().y) way = -way;
        list.SetOffset({0.0f, offset});
        const double seconds = PassFrame(game);
        longest = std::max(longest, seconds);
        state.SetIterationTime(seconds);
    }
    state.counters["longest ms"] = longest * 1000.0;
}
BENCHMARK(ScrollHundredCards)->Unit(benchmark::kMillisecond)->Iterations(600)->UseManualTime();

}  // namespace
