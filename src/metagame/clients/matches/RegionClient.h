#pragma once

#include "metagame/clients/BackendClient.h"
#include "platform/loop/CoroutineUtil.h"

namespace Metagame {

// Measures the ping to the match servers in each region, and finds the fastest region. Repeats this at regular
// intervals.
class RegionClient final : public BackendClient {
public:
    using Pings = Utils::OrderedMap<std::string, double>;
    // Returns the round-trip time in milliseconds, or nothing if the host doesn't respond.
    using Ping = std::function<Platform::Task<std::optional<double>>(Platform::Engine&, std::string host)>;

    // `coroutines` must outlive the client.
    RegionClient(Services services, Platform::CoroutineUtil& coroutines);
    RegionClient(Services services, Platform::CoroutineUtil& coroutines, Ping ping)
        : BackendClient(std::move(services)), coroutines(coroutines), ping(std::move(ping)) {}
    ~RegionClient() override { Dispose(); }

    // Measures the pings repeatedly until Dispose is called.
    void StartPinging();
    void Dispose();

private:
    Platform::Task<> Run();
    // Returns the average ping of each region. Regions whose servers don't respond are missing.
    Platform::Task<Pings> Measure();

    Platform::CoroutineUtil& coroutines;
    const Ping ping;
    Platform::RoutineHandle running;
};

}  // namespace Metagame
