#pragma once

#include <atomic>

#include "app/probe/Referee.h"
#include "backend/BackendServer.h"
#include "cluster/InProcessCluster.h"
#include "platform/loop/CoroutineUtil.h"
#include "platform/loop/Engine.h"
#include "server/scheduler/RoomAgent.h"

namespace App {

// A back-end for probes alone, whose calendar can be moved. Nobody plays the matches that it makes: see Referee.
class ProbeServers {
public:
    // Accounts are kept in the folder.
    explicit ProbeServers(const std::filesystem::path& folder);
    ProbeServers(const ProbeServers&) = delete;

    uint16_t ConnectorPort() const { return backend->ConnectorPort(); }

    // From the Monday of this week on, which the calendar goes on from. Events and prices are those of that time.
    void MoveTo(std::chrono::hours time);

    // Keeps the referee known; at least every few seconds.
    void Pass();

private:
    Marrowvale::DateTime Now() const;

    std::atomic<int64_t> lead = 0;  // of the calendar, in milliseconds
    const std::shared_ptr<Cluster::InProcessCluster> cluster = Cluster::InProcessCluster::Create();
    std::optional<Backend::BackendServer> backend;
    std::optional<Referee> referee;

    Platform::Engine engine;
    Platform::CoroutineUtil routines{engine, "Routines"};
    std::optional<Server::RoomAgent> room;
    double lastReport = -1e9;
};

}  // namespace App
