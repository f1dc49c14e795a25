#pragma once

#include <memory>
#include <vector>

#include "model/bots/BotProfile.h"
#include "net/client/IGameplayClient.h"
#include "net/loopback/LocalGameServer.h"
#include "server/session/MatchServer.h"

namespace Gameplay {

// Serves one match to clients in this process, without a network and without a back-end: matches of the tutorial, and
// replays, which people watch as spectators. Everybody may come in. Whoever owns it gives the session its world and
// takes the result, and starts play himself, since the bots of such a match say nothing.
class LocalMatchRouter {
public:
    // What it is given must outlive it.
    LocalMatchRouter(const MatchServices& services, const Marrowvale::ServerDefines& settings,
                     const GameRemoteConfig& remoteConfig, Metagame::ServerMatchData match);
    LocalMatchRouter(const LocalMatchRouter&) = delete;
    ~LocalMatchRouter();

    Server::MatchServer& Session() const { return *session; }
    // At most one.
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
