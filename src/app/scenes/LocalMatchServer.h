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

// A match server for development scenes. It runs in the same process as the game, which connects to it through the
// local network. Saves its replays as files.
class LocalMatchServer {
public:
    // Starts the server. `device` and `configs` must outlive this object. Throws a std::system_error if the server
    // can't open a port.
    LocalMatchServer(const Gameplay::MatchServices& device, const Metagame::ConfigCollection& configs,
                     const Gameplay::GameRemoteConfig& remoteConfig, std::optional<int32_t> matchSeed);
    LocalMatchServer(const LocalMatchServer&) = delete;

    uint16_t Port() const { return server.Port(); }
    // Returns the object to which clients send their requests for matches.
    const Server::LocalMatchRemote& Remote() const { return remote; }
    // Returns the server's copy of a match world, or an empty one if the match is over.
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
