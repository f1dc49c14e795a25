// Runs a hundred bot matches on one match server. Measures the server's frames, and how much time and memory each match
// needs.

#include <benchmark/benchmark.h>
#include <malloc.h>

#include <algorithm>
#include <chrono>

#include "bench/AllocationCount.h"
#include "bench/Times.h"
#include "model/bots/BotManager.h"
#include "server/bots/ECSBotPreInputSystems.h"
#include "tests/server/TestServer.h"

namespace {

using namespace Server;
using Clock = std::chrono::steady_clock;

constexpr int Matches = 100;

double SecondsSince(Clock::time_point begin) { return std::chrono::duration<double>(Clock::now() - begin).count(); }

Metagame::ServerMatchmakingData BotsOnly(int number) {
    Metagame::ServerMatchmakingData matchmaking = TestServer::MakeMatchmaking("match-" + std::to_string(number));
    for (const auto* player : {&matchmaking.P1, &matchmaking.P2}) {
        matchmaking.BotProfiles.push_back(std::make_shared<Metagame::BotProfile>(
            Gameplay::BotManager().CreateBot((*player)->PlayerId, Gameplay::BotSkillLevel::Medium)));
    }
    matchmaking.Points = 1000;
    return matchmaking;
}

void FullServer(benchmark::State& state) {
    TestServer host;
    Platform::UniformRandom random(host.engine.random);
    MatchRouter router({host.services, host.settings, host.server, host.remote, host.endHandlers,
                        host.engine.scenes.Add("ServerScene"), nullptr,
                        [&](Gameplay::MatchBelongings& belongings, Contexts& contexts, Gameplay::RowSystems& rows) {
                            Gameplay::AddBotSystems(
                                {contexts, belongings.assets->Config, belongings.remoteConfig, random}, rows);
                        }});
    const size_t memoryBefore = mallinfo2().uordblks;
    const auto begin = Clock::now();
    for (int i = 0; i < Matches; ++i) router.ReceivedCreateMatch(MatchKind::Tour, BotsOnly(i));
    const double creation = SecondsSince(begin);
    host.Pass(60);

    double longest = 0;
    const long allocations = AllocationCount();
    for (auto _ : state) {
        const auto frame = Clock::now();
        host.Frame(0.05);
        longest = std::max(longest, SecondsSince(frame));
    }
    state.counters["longest_ms"] = longest * 1000;
    state.counters["creation_ms"] = creation * 1000 / Matches;
    state.counters["KiB_per_match"] = static_cast<double>(mallinfo2().uordblks - memoryBefore) / 1024 / Matches;
    state.counters["allocations"] =
        static_cast<double>(AllocationCount() - allocations) / static_cast<double>(state.iterations()) / Matches;
}
BENCHMARK(FullServer)->Iterations(Bench::Times(2000))->Unit(benchmark::kMillisecond);

}  // namespace
