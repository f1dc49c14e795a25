// Runs a match server with many bot matches in real time. Measures whether the server keeps up, and how much memory and
// processor time the matches need.

#include <benchmark/benchmark.h>

#include <algorithm>
#include <fstream>
#include <optional>
#include <thread>

#include "backend/BackendServer.h"
#include "bench/Times.h"
#include "cluster/InProcessCluster.h"
#include "core/logging/Logger.h"
#include "platform/data/AssetsFolder.h"
#include "server/flooding/BotMatchFlooder.h"
#include "server/host/ServerManager.h"
#include "tests/core/TemporaryFolder.h"

namespace {

double ResidentKilobytes() {
    std::ifstream file("/proc/self/statm");
    double total = 0.0, resident = 0.0;
    file >> total >> resident;
    return resident * 4.0;
}

double CpuSeconds() { return static_cast<double>(std::clock()) / CLOCKS_PER_SEC; }

// Measures the fixed steps of the match server: how late each of them runs, and how much processor time it takes.
class StepWatch : public Platform::Behaviour {
public:
    void OnFixedStep() override {
        const auto now = std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch());
        moments.push_back(now.count() - GetEngine().time.fixedTime);
        const double cpu = CpuSeconds();
        if (lastCpu > 0.0) work.push_back(1000.0 * (cpu - lastCpu));
        lastCpu = cpu;
    }
    // Returns how much processor time the program used from each step to the next one, in milliseconds and in ascending
    // order.
    std::vector<double> Work() const {
        std::vector<double> sorted = work;
        std::ranges::sort(sorted);
        return sorted;
    }
    // Returns how late each step ran, in milliseconds. The most punctual step counts as 0.
    std::vector<double> Delays() const {
        const double earliest = *std::ranges::min_element(moments);
        std::vector<double> delays;
        for (const double moment : moments) delays.push_back(1000.0 * (moment - earliest));
        return delays;
    }

private:
    std::vector<double> moments, work;
    double lastCpu = 0.0;
};

void BotMatches(benchmark::State& state) {
    const auto count = static_cast<size_t>(state.range(0));
    Logger::SetLogLevel(LogLevel::Error);
    const TemporaryFolder folder;
    const auto cluster = Cluster::InProcessCluster::Create();
    const auto join = [&](Cluster::Newcomer newcomer) {
        return Cluster::InProcessCluster::Join(cluster, std::move(newcomer));
    };
    const Backend::BackendServer backend({.httpPort = 0,
                                          .connectorPort = 0,
                                          .matchServerPassword = "secret",
                                          .linkedAccountsKey = "links",
                                          .assetsFolder = Platform::AssetsFolder(),
                                          .dataFolder = folder.path},
                                         join);
    auto settings = Marrowvale::ServerDefines::FromEnvironment();
    settings.UseBackend(backend.HttpPort(), "secret");

    Platform::Engine engine;
    engine.application.temporaryCachePath = folder.path;
    auto& manager = engine.scenes.Create("Server").Add<Marrowvale::ServerManager>(settings, join);
    while (!manager.Host()) engine.RunFrame();
    Server::MatchHost& host = *manager.Host();
    // Start the matches one after the other, so that they don't all begin with a toss in the same step.
    const double before = ResidentKilobytes();
    double creationTime = 0.0;
    std::optional<Server::BotMatchFlooder> flooder;
    const size_t batches = std::min<size_t>(count, 400);
    for (size_t batch = 1; batch <= batches; ++batch) {
        const double begin = CpuSeconds();
        flooder.emplace(host.Router(), host.MapState(), host.Matchmaking(), host.Configs().ItemsConfig,
                        count * batch / batches);
        flooder->StartFlooding();
        creationTime += CpuSeconds() - begin;
        for (int frame = 0; frame < settings.targetFrameRate / 20; ++frame) {
            engine.RunFrame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1000 / settings.targetFrameRate));
        }
    }
    int frames = 0;
    int ends = 0;
    const auto freed = host.Router().OnMatchDestroyed.Add([&](int32_t, const std::string&) { ++ends; });
    auto& watch = engine.scenes.Create("Watch").Add<StepWatch>();
    const double cpuBefore = CpuSeconds(), begin = engine.time.unscaledTime;
    const auto refill = engine.onFrame.Add([&] {
        // Replace each match that has ended with a new one.
        flooder->StartFlooding();
        if (++frames != state.range(1) * settings.targetFrameRate) return;
        // Report these values before the engine quits, because the server then cancels all matches. Divide by the real
        // time that has passed, which might be longer than requested, because an overloaded server runs fewer frames
        // per second.
        state.counters["cpu_percent"] = 100.0 * (CpuSeconds() - cpuBefore) / (engine.time.unscaledTime - begin);
        state.counters["kB_per_match"] = (ResidentKilobytes() - before) / static_cast<double>(count);
        state.counters["ended"] = ends;
        engine.Quit();
    });
    for (auto _ : state) engine.Run(settings.targetFrameRate);
    const std::vector<double> delays = watch.Delays();
    state.counters["steps"] = static_cast<double>(delays.size());
    state.counters["latest_ms"] = *std::ranges::max_element(delays);
    // Count the steps that were more than 50 ms late, which is when the next step was already due.
    state.counters["late_steps"] =
        static_cast<double>(std::ranges::count_if(delays, [](double delay) { return delay > 50.0; }));
    const std::vector<double> work = watch.Work();
    state.counters["usual_work_ms"] = work[work.size() / 2];
    state.counters["most_work_ms"] = work.back();
    state.counters["creation_ms"] = 1000.0 * creationTime;
}
BENCHMARK(BotMatches)
    ->Args({Bench::Times(100), Bench::Times(60)})
    ->Args({Bench::Times(1000), Bench::Times(60)})
    ->Args({Bench::Times(3000), Bench::Times(60)})
    ->ArgNames({"matches", "seconds"})
    ->Iterations(1)
    ->UseRealTime()
    ->Unit(benchmark::kSecond);

}  // namespace
