#pragma once

#include <functional>

#include "app/play/PlaySettings.h"
#include "backend/BackendServer.h"
#include "cluster/InProcessCluster.h"
#include "server/host/ServerManager.h"

namespace App {

// An engine whose clock only moves when Frame is called.
struct ManualEngine {
    void Frame(double seconds) {
        clock.Advance(seconds);
        engine.RunFrame();
    }

    Platform::ManualClock& clock = *new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(&clock)};
};

// Runs a back-end, a match server and a simulated phone in the same process. The match server and the phone only run
// during PassUntil.
//
// Don't call PassUntil with a speed above 1 before a match has started. The back-end always runs in real time, so its
// invitations would arrive too late.
class LocalGame {
public:
    // Starts the servers and waits until the match server accepts matches.
    explicit LocalGame(const PlaySettings& settings);

    Backend::BackendServer& Backend() { return *backend; }
    Server::MatchHost& Host() { return *server->Host(); }
    const std::filesystem::path& ReplayFolder() const { return replayFolder; }
    Platform::Engine& Phone() { return phone.engine; }
    // Returns the services that the phone needs to create a match world.
    const Gameplay::MatchServices& PhoneServices() const { return *phoneServices; }

    // Runs the phone and the match server until the condition is true. Throws a std::runtime_error if the match server
    // stops, or if the user ends the program.
    void PassUntil(const std::function<bool()>& condition, double speed = 1.0);

private:
    std::filesystem::path replayFolder;
    const std::shared_ptr<Cluster::InProcessCluster> cluster = Cluster::InProcessCluster::Create();
    std::optional<Backend::BackendServer> backend;
    ManualEngine serverEngine;
    Marrowvale::ServerManager* server;

    ManualEngine phone;
    const Utils::ReleaseRuntimeConfigurationUtil configuration;
    std::optional<Gameplay::MatchServices> phoneServices;
};

}  // namespace App
