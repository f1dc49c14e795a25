#pragma once

#include <atomic>

#include "app/probe/Referee.h"
#include "backend/BackendServer.h"
#include "cluster/InProcessCluster.h"
#include "platform/loop/CoroutineUtil.h"
#include "platform/loop/Engine.h"
#include "server/scheduler/RoomAgent.h"

namespace App {

// A back-end that only probes use. Its calendar can be moved to any time of the week. Its matches aren't played,
// because a Referee ends them at once.
class ProbeServers {
public:
    // The folder stores the accounts.
    explicit ProbeServers(const std::filesystem::path& folder);
    ProbeServers(const ProbeServers&) = delete;

    uint16_t ConnectorPort() const { return backend->ConnectorPort(); }

    // Sets the calendar to this time after the current week's Monday. The time continues from there, and events and
    // prices change with it.
    void MoveTo(std::chrono::hours time);

    // Tells the back-end that the referee is still running. Call this at least every few seconds.
    void Pass();

private:
    Marrowvale::DateTime Now() const;

    std::atomic<int64_t> lead = 0;  // how far the calendar is ahead of real time, in milliseconds
    const std::shared_ptr<Cluster::InProcessCluster> cluster = Cluster::InProcessCluster::Create();
    std::optional<Backend::BackendServer> backend;
    std::optional<Referee> referee;

    Platform::Engine engine;
    Platform::CoroutineUtil routines{engine, "Routines"};
    std::optional<Server::RoomAgent> room;
    double lastReport = -1e9;
};

}  // namespace App
