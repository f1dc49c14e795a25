#pragma once

#include <memory>
#include <optional>

#include "core/bundles/AssetBundleLibrary.h"
#include "gameplay/simulation/tuning/GameRemoteConfig.h"
#include "server/cluster/PitayaClusterServer.h"
#include "server/config/ServerConfigClient.h"
#include "server/host/MatchHost.h"
#include "server/metrics/StatsdReporter.h"
#include "server/scheduler/GameMaestroClient.h"
#include "server/scheduler/RoomAgent.h"

namespace Marrowvale {

// The dedicated match server. There can be only one per engine. Loads its asset bundles, opens its port, joins the
// cluster, waits for a back-end, gets the configuration from there, and then accepts matches. If any of these steps
// fails, the application ends.
class ServerManager final : public Platform::Behaviour {
public:
    ServerManager(ServerDefines settings, Cluster::JoinCluster join);

    void OnStart() override;
    void OnFrame() override;
    void OnQuit() override;
    void OnDestroyed() override;

    // Accepts no more matches, and ends the application after the last one, once its replay is uploaded.
    void Finish();

    // Returns the exit code for the process once the application has ended. It's 0 if there was no error.
    int ExitCode() const { return exitCode; }
    // Returns the port for clients. Valid once the bundles are loaded.
    uint16_t Port() const { return server->Port(); }
    // Returns null until the server accepts matches.
    Server::MatchHost* Host() { return host ? &*host : nullptr; }

private:
    void LoadBundles();
    void InitializeServer();
    void OnBackend();
    Platform::Task<> InitializeGameServer();
    void Begin(Metagame::ConfigCollection configs);
    Platform::Task<> FollowConfigs();
    void RegisterIntoMaestro();
    void Fail();
    void OnLog(const std::string& error);

    const ServerDefines settings;
    const Cluster::JoinCluster join;
    const std::pair<std::string_view, std::string_view> tags[2];
    const Gameplay::GameRemoteConfig remoteConfig;
    int exitCode = 0;
    bool isFinishing = false;

    Platform::Subscription exceptions;
    std::optional<Platform::CoroutineUtil> coroutines;
    std::optional<Gameplay::AssetBundleLibrary> bundles;
    Platform::Subscription bundleFailures;
    std::optional<Gameplay::GameplayParametersManager> parameters;
    std::optional<Server::StatsdReporter> metrics;
    std::optional<Server::GameServer> server;
    std::optional<Server::PitayaClusterServer> cluster;
    std::optional<Metagame::ServerConfigClient> configClient;
    std::optional<Server::MatchHost> host;
    std::vector<std::function<void()>> awaitingCards;  // requests for matches with unknown cards

    // The next two members are empty until the server registers with the room scheduler.
    std::optional<Server::RoomAgent> roomAgent;
    std::optional<Server::GameMaestroClient> maestroClient;
    Platform::Subscription slotStarts, slotFinishes;
};

}  // namespace Marrowvale
