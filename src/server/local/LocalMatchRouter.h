#pragma once

#include <memory>
#include <vector>

#include "model/bots/BotProfile.h"
#include "net/client/IGameplayClient.h"
#include "net/loopback/LocalGameServer.h"
#include "server/session/MatchServer.h"

namespace Gameplay {

// Runs one match for clients in the same process, without a network or back-end. Used for matches of the tutorial, and
// for replays, which people watch as spectators. Anybody may join.
//
// The owner creates the match world and handles the result. The owner also starts the match, because bots don't report
// that they are ready.
class LocalMatchRouter {
public:
    // The services and the settings must outlive this object.
    LocalMatchRouter(const MatchServices& services, const Marrowvale::ServerDefines& settings,
                     const GameRemoteConfig& remoteConfig, Metagame::ServerMatchData match);
    LocalMatchRouter(const LocalMatchRouter&) = delete;
    ~LocalMatchRouter();

    Server::MatchServer& Session() const { return *session; }
    // Adds a bot as one of the two players. May be called at most once.
    void AddBot(const Metagame::BotProfile& bot);
    std::unique_ptr<IGameplayClient> CreateClient() const;

private:
    template <class Message, class Action>
    void On(Action action);

    Platform::Engine& engine;
    const std::shared_ptr<LoopbackManager> loopback;
    LocalGameServer server;
    std::shared_ptr<Server::MatchServer> session;
    std::vector<Platform::Subscription> handlers;
};

}  // namespace Gameplay
