#pragma once

#include <functional>

#include "app/play/PlaySettings.h"
#include "backend/BackendServer.h"
#include "cluster/InProcessCluster.h"
#include "server/host/ServerManager.h"

namespace App {

// An engine that advances when it is told to.
struct TurnedEngine {
    void Frame(double seconds) {
        clock.Advance(seconds);
        engine.RunFrame();
    }

    Platform::ManualClock& clock = *new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(&clock)};
};

// Everything that a match needs, in this process: a back-end, a match server, and a phone that is beside them on the
// network. All their time passes in PassUntil. Only matches may pass faster than in life: the back-end keeps its own
// time, and until it has told of a new match, that would have given up its players.
class LocalGame {
public:
    // Returns once the match server takes matches.
    explicit LocalGame(const PlaySettings& settings);

    Backend::BackendServer& Backend() { return *backend; }
    Server::MatchHost& Host() { return *server->Host(); }
    const std::filesystem::path& ReplayFolder() const { return replayFolder; }
    Platform::Engine& Phone() { return phone.engine; }
    // What worlds on the phone are built from.
    const Gameplay::MatchServices& PhoneServices() const { return *phoneServices; }

    // Throws a std::runtime_error when the user ends the program, and when the match server gives up.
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
