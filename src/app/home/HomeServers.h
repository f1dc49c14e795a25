#pragma once

#include "GameServer/host/ServerManager.h"
#include "backend/BackendServer.h"
#include "cluster/InProcessCluster.h"
#include "core/config/EnvironmentData.h"

namespace App {

// A back-end and a match server in this process, so that the game can be played on a machine where no others run. Their time
// passes with the game's.
class HomeServers {
public:
    struct Settings {
        std::optional<int32_t> matchSeed;
        // For this process alone: with accounts in this folder, at free ports.
        std::filesystem::path privateFolder = {};
    };
    // Throws a std::exception when they cannot begin: somebody else serves at their ports.
    explicit HomeServers(const Settings& settings);
    HomeServers(const HomeServers&) = delete;

    // Has the environment's addresses mean these servers.
    void Lead(Marrowvale::EnvironmentData& environment) const;
    bool TakesMatches() const { return server->Host() != nullptr; }

    void Pass(double seconds);

private:
    const std::shared_ptr<Cluster::InProcessCluster> cluster = Cluster::InProcessCluster::Create();
    std::optional<Backend::BackendServer> backend;
    Platform::ManualClock& clock = *new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(&clock)};
    Marrowvale::ServerManager* server;
};

}  // namespace App
