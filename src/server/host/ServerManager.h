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

// The dedicated match server, one in an engine. It loads its bundles, opens its port, joins the cluster, waits there
// for a back-end, gets the configuration from it and then takes matches. Whatever fails on the way ends the
// application.
class ServerManager final : public Platform::Behaviour {
public:
    ServerManager(ServerDefines settings, Cluster::JoinCluster join);

    void OnStart() override;
    void OnFrame() override;
    void OnQuit() override;
    void OnDestroyed() override;

    // Takes no more matches, and ends the application with the last one.
    void Finish();

    // For the process, once the application has ended: 0 when nothing was wrong.
    int ExitCode() const { return exitCode; }
    // Where clients connect, once the bundles are loaded.
    uint16_t Port() const { return server->Port(); }
    // Nothing until the server takes matches.
    Server::MatchHost* Host() { return host ? &*host : nullptr; }

private:
    void LoadBundles();
    void InitializeServer();
    void InitializeGameServer();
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
    std::vector<std::function<void()>> awaitingCards;  // matches with cards that are new

    // Both from the registration on.
    std::optional<Server::RoomAgent> roomAgent;
    std::optional<Server::GameMaestroClient> maestroClient;
    Platform::Subscription slotStarts, slotFinishes;
};

}  // namespace Marrowvale
