#pragma once

#include <optional>

#include "model/download/ConfigCollection.h"
#include "net/server/GameServer.h"
#include "platform/random/UniformRandom.h"
#include "server/cluster/MatchRemote.h"
#include "server/matchend/ServerMatchEndHandlerManager.h"
#include "server/matchmaking/ServerMatchmakingDataManager.h"
#include "server/metrics/ServerStatusLogger.h"
#include "server/replays/ReplayUploader.h"
#include "server/router/MatchMapState.h"
#include "server/router/MatchRouter.h"

namespace Server {

// What the match host works with; it outlives it.
struct HostServices {
    Platform::Engine& engine;
    Platform::CoroutineUtil& coroutines;
    const Marrowvale::ServerDefines& settings;
    IClusterServerInterface& cluster;
    GameServer& server;
    const Gameplay::GameplayParametersManager& parameters;
    IMetricsReporter* metrics = nullptr;
    IMetricsReporter::Tags tags;
    // Renews the configuration, if that is possible, and calls back: a match with a card that nobody knows here waits
    // for it.
    std::function<void(std::function<void()> ready)> learnCards = [](const std::function<void()>& ready) { ready(); };
};

// The matches of a server with all that they need, which can be made once the back-end's configuration is there.
class MatchHost {
public:
    MatchHost(const HostServices& services, Metagame::ConfigCollection configs);
    MatchHost(const MatchHost&) = delete;

    // Lets the back-end ask for matches. False, with a log line, when that cannot be.
    bool StartListening() { return remote.StartListening(); }
    // For the next matches, when the back-end has another configuration.
    void Renew(Metagame::ConfigCollection newer);

    MatchMapState& MapState() { return mapState; }
    MatchRouter& Router() { return router; }
    const ServerMatchmakingDataManager& Matchmaking() const { return matchmaking; }
    const Metagame::ConfigCollection& Configs() const { return configs; }
    const Gameplay::GameplayParametersManager& Parameters() const { return matchServices.parameters; }

private:
    bool KnowsCardsOf(const protos::CreateMatchArg& match) const;
    MatchRouterServices RouterServices(const HostServices& services);

    Metagame::ConfigCollection configs;
    const Utils::ReleaseRuntimeConfigurationUtil configuration;
    Gameplay::MatchServices matchServices;
    const ServerMatchmakingDataManager matchmaking;
    Platform::UniformRandom botRandom;
    MatchRemote remote;
    ReplayUploader replayUploader;
    Gameplay::ServerMatchEndHandlerManager endHandlers;
    MatchMapState mapState;
    MatchRouter router;
    const std::vector<Platform::Subscription> subscriptions;
    std::optional<ServerStatusLogger> statusLogger;
};

}  // namespace Server
