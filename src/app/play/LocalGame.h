#pragma once

#include <functional>

#include "app/play/PlaySettings.h"
#include "backend/BackendServer.h"
#include "cluster/InProcessCluster.h"
#include "server/host/ServerManager.h"

namespace App {

// An engine whose time passes only when Frame is called.
struct TurnedEngine {
    void Frame(double seconds) {
        clock.Advance(seconds);
        engine.RunFrame();
    }

    Platform::ManualClock& clock = *new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(&clock)};
};

// Runs a back-end, a match server and a simulated phone in this process. The match server and the phone run only during
// PassUntil. Use a speed above 1 only once a match has started: the back-end always runs in real time, so the match
// server would give up on the players before the back-end has invited them.
class LocalGame {
public:
    // Returns once the match server is ready for matches.
    explicit LocalGame(const PlaySettings& settings);

    Backend::BackendServer& Backend() { return *backend; }
    Server::MatchHost& Host() { return *server->Host(); }
    const std::filesystem::path& ReplayFolder() const { return replayFolder; }
    Platform::Engine& Phone() { return phone.engine; }
    // Returns the services from which the phone builds its match worlds.
    const Gameplay::MatchServices& PhoneServices() const { return *phoneServices; }

    // Runs the phone and the match server until the condition is true. Throws a std::runtime_error if the user ends the
    // program or the match server stops.
    void PassUntil(const std::function<bool()>& condition, double speed = 1.0);

private:
    std::filesystem::path replayFolder;
    const std::shared_ptr<Cluster::InProcessCluster> cluster = Cluster::InProcessCluster::Create();
    std::optional<Backend::BackendServer> backend;
    TurnedEngine serverEngine;
    Marrowvale::ServerManager* server;

    TurnedEngine phone;
    const Utils::ReleaseRuntimeConfigurationUtil configuration;
    std::optional<Gameplay::MatchServices> phoneServices;
};

}  // namespace App
