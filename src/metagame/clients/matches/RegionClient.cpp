#include "metagame/clients/matches/RegionClient.h"

#include <algorithm>
#include <numeric>
#include <ranges>

#include "core/config/RemoteConfigurationUtil.h"
#include "core/net/Ping.h"
#include "core/tasks/RetryBackoff.h"
#include "metagame/caches/CacheCollection.h"
#include "platform/loop/Engine.h"
#include "platform/loop/TaskSource.h"

namespace Metagame {

using Platform::Task;

RegionClient::RegionClient(Services services, Platform::CoroutineUtil& coroutines)
    : RegionClient(std::move(services), coroutines, Utils::Ping) {}

void RegionClient::StartPinging() {
    if (running.IsDone()) running = coroutines.StartCoroutine(Run());
}

void RegionClient::Dispose() {
    coroutines.StopCoroutine(running);
    running = {};
}

Task<> RegionClient::Run() {
    Platform::Engine& engine = services->engine;
    for (int failures = 0;;) {
        const Pings pings = co_await Measure();
        const Utils::RemoteConfigurationUtil& settings = services->configuration.RemoteConfiguration();
        if (pings.empty()) {
            services->analytics->FailedToPingRooms();
            const float delay = Utils::CalculateRetryBackoff(engine.random, ++failures, settings.PingBackOffDelay,
                                                             settings.PingBackOffMaxDelay);
            co_await engine.UnscaledSeconds(delay);
            continue;
        }
        failures = 0;
        // If several regions are equally fast, choose the last one.
        const auto nearest =
            std::ranges::min_element(std::views::reverse(pings), {}, [](const auto& entry) { return entry.second; });
        Caches().RegionCache.SetAutoRegion(nearest->first);
        Caches().RegionCache.Pings = pings;
        services->analytics->PingsByRegion(pings);
        co_await engine.UnscaledSeconds(settings.PingTTL);
    }
}

Task<RegionClient::Pings> RegionClient::Measure() {
    Platform::TaskSource<bool> answered;
    SendOffQueue(
        "metagame.matchmakingHandler.getRoomsForPing", boost::json::object(),
        [](ClientServices& at, const boost::json::object& payload) { at.caches->RegionCache.UpdateCache(payload); },
        Success<>([answered]() mutable { answered.SetResult(true); }),
        [answered](const auto&, const auto&) mutable { answered.SetResult(false); });
    Pings pings;
    if (!co_await answered.Wait()) co_return pings;
    const auto rooms = Caches().RegionCache.Rooms;  // a copy, because the cache can change while the pings are running
    for (const auto& [region, hosts] : rooms) {
        std::vector<Task<std::optional<double>>> echoes;
        for (const std::string& host : hosts) {
            echoes.push_back(ping(services->engine, services->HostFromHere(host)));
            echoes.back().Start();
        }
        std::vector<double> times;
        for (auto& echo : echoes) {
            if (const auto time = co_await echo) times.push_back(*time);
        }
        if (!times.empty())
            pings[region] = std::accumulate(times.begin(), times.end(), 0.0) / static_cast<double>(times.size());
    }
    co_return pings;
}

}  // namespace Metagame
