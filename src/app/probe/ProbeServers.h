#pragma once

#include <atomic>

#include "app/probe/Referee.h"
#include "backend/BackendServer.h"
#include "cluster/InProcessCluster.h"
#include "platform/loop/CoroutineUtil.h"
#include "platform/loop/Engine.h"
#include "server/scheduler/RoomAgent.h"

namespace App {

// A back-end for probes, which are simulated players. Its clock can be set to any time of the week. Matches aren't
// really played: a Referee ends them as soon as they begin.
class ProbeServers {
public:
    // `folder` is where the back-end stores the accounts.
    explicit ProbeServers(const std::filesystem::path& folder);
    ProbeServers(const ProbeServers&) = delete;

    uint16_t ConnectorPort() const { return backend->ConnectorPort(); }

    // Sets the back-end's clock, on which events and prices depend. `time` is counted from Monday, 0:00, of the current
    // week. After that, the clock runs at its normal speed.
    void MoveTo(std::chrono::hours time);

    // Reports to the back-end that the referee is still running. Call this every few seconds, or more often.
    void Pass();
    // Waits until the back-end has handled all requests that it has received. Call this if the probes' clocks run
    // faster than real time. Otherwise, their requests could time out.
    void Settle() { backend->Settle(); }

private:
    Marrowvale::DateTime Now() const;

    std::atomic<int64_t> lead = 0;  // how far the back-end's clock is ahead of real time, in milliseconds
    const std::shared_ptr<Cluster::InProcessCluster> cluster = Cluster::InProcessCluster::Create();
    std::optional<Backend::BackendServer> backend;
    std::optional<Referee> referee;

    Platform::Engine engine;
    Platform::CoroutineUtil routines{engine, "Routines"};
    std::optional<Server::RoomAgent> room;
    double lastReport = -1e9;
};

}  // namespace App
