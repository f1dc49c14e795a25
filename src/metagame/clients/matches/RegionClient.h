#pragma once

#include "metagame/clients/BackendClient.h"
#include "platform/loop/CoroutineUtil.h"

namespace Metagame {

// Finds the region whose servers answer fastest, and measures again from time to time.
class RegionClient final : public BackendClient {
public:
    using Pings = Utils::OrderedMap<std::string, double>;
    // In milliseconds; nothing for a host that does not answer.
    using Ping = std::function<Platform::Task<std::optional<double>>(Platform::Engine&, std::string host)>;

    // The routines must outlive the client.
    RegionClient(Services services, Platform::CoroutineUtil& coroutines);
    RegionClient(Services services, Platform::CoroutineUtil& coroutines, Ping ping)
        : BackendClient(std::move(services)), coroutines(coroutines), ping(std::move(ping)) {}
    ~RegionClient() override { Dispose(); }

    // Goes on until Dispose.
    void StartPinging();
    void Dispose();

private:
    Platform::Task<> Run();
    // Nothing when nobody has answered.
    Platform::Task<Pings> Measure();

    Platform::CoroutineUtil& coroutines;
    const Ping ping;
    Platform::RoutineHandle running;
};

}  // namespace Metagame
