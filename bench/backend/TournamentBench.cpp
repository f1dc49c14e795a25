// Measures the local back-end during a tournament with 10,000 players: how long a player waits for their bracket, and
// the longest wait while the back-end closes a round.
#include <benchmark/benchmark.h>

#include "backend/storage/Script.h"
#include "bench/Times.h"
#include "tests/backend/BackendFixture.h"

namespace Backend {
namespace {

using Clock = std::chrono::steady_clock;
using std::chrono::hours;

// Fills 200 brackets of 50 players each. The players have already played all their matches of the round.
constexpr const char* Crowd = R"(
    WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 9999)
        INSERT INTO players (publicId, privateId, name, avatarName, regionFlag, trophies)
        SELECT 'p' || i, 'p' || i, 'Player ' || i, 'tiger', 'FR', i % 1000 FROM n;
    WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 9999)
        INSERT INTO tournamentEntries (tournament, round, player, bracket, league, scores, points, balance,
                                       burnedMatches, reachedAt, isSettled, isClaimed)
        SELECT tournament, round, 'p' || i, CASE WHEN i < 50 THEN bracket ELSE 'bracket' || (i / 50) END, league,
               '[[7,3],[7,5],[2,7],[4,7],[7,0]]', i % 35, i % 20, 0, reachedAt + i, 0, 0
        FROM tournamentEntries, n;
)";

class Tournament : public BackendTest {
public:
    Tournament() {
        ann.Create();
        Promote();
        Pass(hours(48));
        ann.Ask("metagame.eventsHandler.tournamentSignUp", {{"league", "beginner"}, {"forceGems", false}});
        backend.reset();
        RunScript(folder.path, Crowd);
        Restart();
        ann.ComeBack();
    }
    void TestBody() override {}

    double LookAtBracket() {
        const auto begin = Clock::now();
        ann.Ask("metagame.eventsHandler.getCurrentTournamentBracket", {{"tournamentId", "weekly-cup-2026-12-23"}});
        return std::chrono::duration<double>(Clock::now() - begin).count();
    }
    // Ends the round, and requests a bracket again and again until the back-end has settled all brackets. Returns the
    // longest time that a request took, in seconds.
    double CloseRound() {
        Pass(hours(60));
        double longest = 0.0;
        for (int calm = 0; calm < 200; ++calm) {
            const double wait = LookAtBracket();
            longest = std::max(longest, wait);
            if (CountOpen() > 0) calm = 0;
        }
        return longest;
    }

private:
    int CountOpen() {
        sqlite3* file = nullptr;
        sqlite3_open((folder / "backend.db").c_str(), &file);
        sqlite3_busy_timeout(file, 1000);
        int open = -1;
        const auto read = [](void* count, int, char** values, char**) {
            *static_cast<int*>(count) = std::atoi(values[0]);
            return 0;
        };
        sqlite3_exec(file, "SELECT count(*) FROM tournamentEntries WHERE isSettled = 0 AND round = 1", read, &open,
                     nullptr);
        sqlite3_close(file);
        return open;
    }

    Client ann{backend->ConnectorPort()};
};

void LookAtBracket(benchmark::State& state) {
    Tournament tournament;
    for (auto _ : state) state.SetIterationTime(tournament.LookAtBracket());
}
BENCHMARK(LookAtBracket)->Unit(benchmark::kMillisecond)->Iterations(Bench::Times(500))->UseManualTime();

void LongestWaitWhileARoundCloses(benchmark::State& state) {
    for (auto _ : state) {
        Tournament tournament;
        state.SetIterationTime(tournament.CloseRound());
    }
}
BENCHMARK(LongestWaitWhileARoundCloses)->Unit(benchmark::kMillisecond)->Iterations(Bench::Times(3))->UseManualTime();

}  // namespace
}  // namespace Backend
