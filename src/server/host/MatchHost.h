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

// The services that a MatchHost uses. They must outlive it.
struct HostServices {
    Platform::Engine& engine;
    Platform::CoroutineUtil& coroutines;
    const Marrowvale::ServerDefines& settings;
    IClusterServerInterface& cluster;
    GameServer& server;
    const Gameplay::GameplayParametersManager& parameters;
    IMetricsReporter* metrics = nullptr;
    IMetricsReporter::Tags tags;
    // Called if a requested match has a card that this server doesn't know. Tries to reload the configuration, and then
    // calls `ready`, even if that has failed.
    std::function<void(std::function<void()> ready)> reloadConfigs = [](const std::function<void()>& ready) {
        ready();
    };
};

// Hosts the matches of a match server. Can be created once the back-end has sent its configuration.
class MatchHost {
public:
    MatchHost(const HostServices& services, Metagame::ConfigCollection configs);
    MatchHost(const MatchHost&) = delete;

    // Accepts requests for matches from the back-end. Logs an error and returns false if that fails.
    bool StartListening() { return remote.StartListening(); }
    // Replaces the configuration for all matches that are created later.
    void Renew(Metagame::ConfigCollection newer);

    // Returns true while a report about a match is on its way to the back-end.
    bool IsReporting() const { return remote.IsCalling(); }

    // Returns true if there are no matches, not even ended ones, and no replays left to upload.
    bool IsEmpty() const { return router.GetMatchesCount() == 0 && !replayUploader.IsUploading(); }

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
