// Measures the longest frame while the page of a large club opens, including its chat.
#include <benchmark/benchmark.h>

#include "backend/storage/Script.h"
#include "bench/Times.h"
#include "bench/app/BenchedGame.h"

namespace {

// Creates a club with 100 members and 1,000 chat messages.
constexpr const char* LargeClub = R"(
    INSERT INTO guilds (guildId, creatorId, name, description, avatar, open, min, createdAt)
        VALUES ('g', '', 'Old friends', 'We meet every evening.', 'fox@coral', 1, 0, 1);
    WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 99)
        INSERT INTO players (publicId, privateId, name, avatarName, regionFlag, trophies)
        SELECT 'm' || i, 'm' || i, 'Member ' || i, 'tiger', 'FR', i * 10 FROM n;
    UPDATE players SET guildId = 'g';
    INSERT INTO guildMembers (guildId, player, type, since, assistCount, helpedCount, requestKey, helpers)
        SELECT 'g', publicId, 2, 1, 0, 0, '', '[]' FROM players;
    WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 1000)
        INSERT INTO posts (feed, sentAt, id, news, sender, content)
        SELECT 'g', (unixepoch() - 5000 + i) * 1000, 'line' || i, 0, 'm' || (i % 99 + 1),
            json_object('MessageType', 0, 'MessageContent', 'Line ' || i || ' of many that nobody has read for long')
        FROM n;
)";

void OpenLargeClub(benchmark::State& state) {
    const TemporaryFolder folder;
    {
        BenchedGame game(folder.path);
    }
    Backend::RunScript(folder / "backend", LargeClub);
    for (auto _ : state) {
        BenchedGame game(folder.path);
        game.Rest();
        const double touch = game.Measure([&] { game.Hub().GoTo(Marrowvale::HubTab::Guild); });
        const double opening = game.PassUntil([&] { return game.Sees("Line 1000 "); });
        state.SetIterationTime(std::max({touch, opening, game.Pass(1.0)}));
    }
}
BENCHMARK(OpenLargeClub)->Unit(benchmark::kMillisecond)->Iterations(Bench::Times(5))->UseManualTime();

}  // namespace
