#pragma once

#include <memory>

#include "net/loopback/LoopbackManager.h"
#include "net/server/IGameServer.h"

namespace Gameplay {

// A match server that runs inside the game's client, for example in training. It fires no events when clients connect
// or disconnect, and bots never reply to its messages.
class LocalGameServer final : public Server::IGameServer {
public:
    // gameplayRemoteConfig must outlive the server.
    LocalGameServer(std::shared_ptr<LoopbackManager> loopback, const GameRemoteConfig& gameplayRemoteConfig)
        : loopback(std::move(loopback)), gameplayRemoteConfig(gameplayRemoteConfig) {}

    const GameRemoteConfig& GameplayRemoteConfig() const override { return gameplayRemoteConfig; }
    Server::ConnectionId CreateBotConnection() override { return Server::NoConnection; }
    void Disconnect(Server::ConnectionId) override {}
    void DisconnectAllClients() override {}
    size_t ConnectionsCount() const override { return loopback->ConnectionsCount(); }

    using IMatchRouter::SendMessage;
    void SendMessage(const Net::AnyMessage& message, std::span<const Server::ConnectionId> connections) override {
        for (const Server::ConnectionId connection : connections) loopback->SendToConnection(connection, message);
    }

private:
    Net::MessageHandlers<Server::ConnectionId>& Handlers() override { return loopback->serverHandlers; }

    const std::shared_ptr<LoopbackManager> loopback;
    const GameRemoteConfig& gameplayRemoteConfig;
};

}  // namespace Gameplay
