// The longest frame while a large club's page opens and its chat comes. Nothing is drawn, which a graphics card would
// do.
#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>
#include <stdexcept>

#include "app/client/ShowGame.h"
#include "backend/storage/Script.h"
#include "platform/stage/Stage.h"
#include "ui/framework/views/ScreenTree.h"
#include "ui/screens/hub/UIMainHubViewController.h"

namespace {

using Clock = std::chrono::steady_clock;

// A hundred members, and a thousand lines that they have written.
constexpr const char* LargeClub = R"(
    INSERT INTO guilds VALUES ('g', '', 'Old friends', 'We meet every evening.', 'fox@coral', 1, 0, 1);
    WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 99)
        INSERT INTO players (publicId, privateId, name, avatarName, regionFlag, trophies)
        SELECT 'm' || i, 'm' || i, 'Member ' || i, 'tiger', 'FR', i * 10 FROM n;
    UPDATE players SET guildId = 'g';
    INSERT INTO guildMembers (guildId, player, type, since, assistCount, helpedCount, requestKey, helpers)
        SELECT 'g', publicId, 2, 1, 0, 0, '', '[]' FROM players;
    WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 1000)
        INSERT INTO posts SELECT 'g', (unixepoch() - 5000 + i) * 1000, 'line' || i, 0, 'm' || (i % 99 + 1),
            json_object('MessageType', 0, 'MessageContent', 'Line ' || i || ' of many that nobody has read for long')
        FROM n;
)";

const std::filesystem::path& Folder() {
    static const std::filesystem::path folder = std::filesystem::temp_directory_path() / "club-bench";
    return folder;
}

class Game {
public:
    Game() {
        engine.application.dataPath = Folder();
        Platform::StageSettings stage;
        stage.display = Platform::StageSettings::Display::None;
        stage.audible = false;
        game = &App::OpenGame(engine, stage, {.seed = 5, .isScripted = true, .knowsHowToPlay = true});
        PassUntil([this] { return Sees("[PLAY]") && !Sees("LoadingView"); });
    }
    // The longest of the frames until then, in seconds.
    template <class Condition>
    double PassUntil(Condition condition) {
        double longest = 0.0;
        for (const auto end = Clock::now() + std::chrono::seconds(60); !condition();) {
            const auto begin = Clock::now();
            if (begin > end) throw std::runtime_error("It does not come:\n" + Marrowvale::UI::DescribeScreens(engine));
            engine.RunFrame();
            longest = std::max(longest, std::chrono::duration<double>(Clock::now() - begin).count());
        }
        return longest;
    }
    double Pass(double seconds) {
        return PassUntil([this, end = engine.time.unscaledTime + seconds] { return engine.time.unscaledTime >= end; });
    }
    bool Sees(const char* text) { return Marrowvale::UI::DescribeScreens(engine).find(text) != std::string::npos; }
    Marrowvale::UIMainHubViewController& Hub() {
        return dynamic_cast<Marrowvale::UIMainHubViewController&>(
            *game->Initializer()->Wireframe().CurrentViewController());
    }

    Platform::Engine engine;
    Marrowvale::AppManager* game;
};

void OpenLargeClub(benchmark::State& state) {
    std::filesystem::remove_all(Folder());
    { Game(); }
    Backend::RunScript(Folder() / "backend", LargeClub);
    for (auto _ : state) {
        Game game;
        game.Pass(3.0);
        game.Hub().GoTo(Marrowvale::HubTab::Guild);
        const double opening = game.PassUntil([&] { return game.Sees("Line 1000 "); });
        state.SetIterationTime(std::max(opening, game.Pass(1.0)));
    }
}
BENCHMARK(OpenLargeClub)->Unit(benchmark::kMillisecond)->Iterations(5)->UseManualTime();

}  // namespace
