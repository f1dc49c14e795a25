#pragma once

#include "model/download/ConfigCollection.h"
#include "net/server/GameServer.h"
#include "platform/random/UniformRandom.h"
#include "server/cluster/LocalMatchRemote.h"
#include "server/matchend/ServerMatchEndHandlerManager.h"
#include "server/replays/ReplayUploader.h"
#include "server/router/MatchMapState.h"
#include "server/router/MatchRouter.h"

namespace App {

// A match server in the player's own process, which he reaches over the network of this machine. Replays go
// into a folder.
class LocalMatchServer {
public:
    // What it is given must outlive it. Throws a std::system_error when it cannot listen.
    LocalMatchServer(const Gameplay::MatchServices& device, const Metagame::ConfigCollection& configs,
                     const Gameplay::GameRemoteConfig& remoteConfig, std::optional<int32_t> matchSeed);
    LocalMatchServer(const LocalMatchServer&) = delete;

    uint16_t Port() const { return server.Port(); }
    // Where matches are asked for.
    const Server::LocalMatchRemote& Remote() const { return remote; }
    // None once the match is over.
    Server::GameMatch WorldOf(const std::string& matchId) const;
    void CreateBullseyeMatch(const Server::BullseyeCreateMatchArg& match) { router.ReceivedCreateBullseyeMatch(match); }
    void DisconnectAllClients() { server.DisconnectAllClients(); }

private:
    Marrowvale::ServerDefines settings;
    const Gameplay::GameRemoteConfig remoteConfig;
    Server::GameServer server;
    const Server::ServerMatchmakingDataManager matchmaking;
    Server::LocalMatchRemote remote{matchmaking};
    Server::LocalReplayUploader uploader;
    Gameplay::EmptyMatchEndHandlerManager endHandlers{uploader};
    Platform::UniformRandom random;
    Server::MatchRouter router;
};

}  // namespace App
