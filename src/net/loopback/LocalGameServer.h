#pragma once

#include <memory>

#include "net/loopback/LoopbackManager.h"
#include "net/server/IGameServer.h"

namespace Gameplay {

// The match server inside a client, for example in training. It never reports that a client has connected or
// disconnected. Bots never send anything to it.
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
