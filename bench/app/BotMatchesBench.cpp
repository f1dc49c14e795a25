// A match server with many matches between bots, in real time: whether it keeps up, and what a match takes.

#include <benchmark/benchmark.h>

#include <algorithm>
#include <fstream>

#include "GameServer/flooding/BotMatchFlooder.h"
#include "GameServer/host/ServerManager.h"
#include "backend/BackendServer.h"
#include "cluster/InProcessCluster.h"
#include "core/logging/Logger.h"
#include "platform/data/AssetsFolder.h"
#include "tests/core/TemporaryFolder.h"

namespace {

double ResidentKilobytes() {
    std::ifstream file("/proc/self/statm");
    double total = 0.0, resident = 0.0;
    file >> total >> resident;
    return resident * 4.0;
}

double CpuSeconds() {
    return static_cast<double>(std::clock()) / CLOCKS_PER_SEC;
}

// Notes how late each step comes, against the one that comes earliest for its time.
class StepWatch : public Platform::Behaviour {
public:
    void OnFixedStep() override {
        const auto now = std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch());
        moments.push_back(now.count() - GetEngine().time.fixedTime);
    }
    // Milliseconds.
    std::vector<double> Delays() const {
        const double earliest = *std::ranges::min_element(moments);
        std::vector<double> delays;
        for (const double moment : moments) delays.push_back(1000.0 * (moment - earliest));
        return delays;
    }

private:
    std::vector<double> moments;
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
                                          .assetsFolder = Platform::AssetsFolder(),
                                          .dataFolder = folder.path},
                                         join);
    auto settings = Marrowvale::ServerDefines::FromEnvironment();
    const std::string address = "127.0.0.1:" + std::to_string(backend.HttpPort());
    settings.listenPort = 0;
    settings.maestroUrl = "http://server:secret@" + address;
    settings.bundlesUrl = "http://" + address + "/bundles";
    settings.ReplayUrl = "http://" + address + "/replay";
    settings.ReplayAuthPassword = "secret";

    Platform::Engine engine;
    engine.application.temporaryCachePath = folder.path;
    auto& manager = engine.scenes.Create("Server").Add<Marrowvale::ServerManager>(settings, join);
    while (!manager.Host()) engine.RunFrame();
    Server::MatchHost& host = *manager.Host();
    Server::BotMatchFlooder flooder(host.Router(), host.MapState(), host.Matchmaking(),
                                    host.Configs().ItemsConfig, count);

    const double before = ResidentKilobytes();
    const auto creation = std::chrono::steady_clock::now();
    flooder.StartFlooding();
    const double creationTime =
        std::chrono::duration<double>(std::chrono::steady_clock::now() - creation).count();
    int frames = 0;
    int ends = 0;
    const auto destroyed = host.Router().OnMatchDestroyed.Add([&](int32_t, const std::string&) { ++ends; });
    const auto refill = engine.onFrame.Add([&] {
        // Every match that ends is followed by another.
        flooder.StartFlooding();
        if (++frames == state.range(1) * settings.targetFrameRate) engine.Quit();
    });
    engine.RunFrame();  // makes up for the creation
    auto& watch = engine.scenes.Create("Watch").Add<StepWatch>();
    const double cpuBefore = CpuSeconds();
    for (auto _ : state) engine.Run(settings.targetFrameRate);
    state.counters["cpu_percent"] = 100.0 * (CpuSeconds() - cpuBefore) / static_cast<double>(state.range(1));
    state.counters["kB_per_match"] = (ResidentKilobytes() - before) / static_cast<double>(count);
    const std::vector<double> delays = watch.Delays();
    state.counters["steps"] = static_cast<double>(delays.size());
    state.counters["latest_ms"] = *std::ranges::max_element(delays);
    // That come when the next one is due already.
    state.counters["late_steps"] =
        static_cast<double>(std::ranges::count_if(delays, [](double delay) { return delay > 50.0; }));
    state.counters["ended"] = ends;
    state.counters["creation_ms"] = 1000.0 * creationTime;
}
BENCHMARK(BotMatches)
    ->Args({100, 60})
    ->Args({1000, 60})
    ->Args({3000, 60})
    ->ArgNames({"matches", "seconds"})
    ->Iterations(1)
    ->UseRealTime()
    ->Unit(benchmark::kSecond);

}  // namespace
