#pragma once

#include <set>

#include "net/server/IGameServer.h"
#include "net/server/IMetricsReporter.h"
#include "net/transport/NetworkServer.h"

namespace Server {

// The match server for clients on the network and for bots.
class GameServer final : public IGameServer, public Platform::Tracked {
public:
    // All arguments must outlive the server.
    GameServer(Platform::Engine& engine, const Gameplay::GameRemoteConfig& gameplayRemoteConfig,
               IMetricsReporter* metrics = nullptr);

    // Starts listening on the port from the settings. In addition to the players of running matches, at most
    // maxVisitors visitors and maxVisitors strangers (see Net::Standing) can be connected. Throws std::system_error if
    // another program uses the port.
    void Initialize(int maxVisitors) { server.Listen(maxVisitors); }
    void Stop() { server.Stop(); }
    uint16_t Port() const { return server.Port(); }

    const Gameplay::GameRemoteConfig& GameplayRemoteConfig() const override { return gameplayRemoteConfig; }
    // Creates a connection for a bot. Bots reply to a PrepareMatchMessage immediately, and disconnect when their match
    // has ended or was cancelled.
    ConnectionId CreateBotConnection() override;
    void Disconnect(ConnectionId connection) override;
    void DisconnectAllClients() override { server.DisconnectAll(); }
    bool SetStanding(ConnectionId connection, Net::Standing standing) override {
        return server.SetStanding(connection, standing);
    }
    size_t ConnectionsCount() const override { return server.ConnectionsCount(); }

    using IMatchRouter::SendMessage;
    void SendMessage(const Net::AnyMessage& message, std::span<const ConnectionId> connections) override;

private:
    Net::MessageHandlers<ConnectionId>& Handlers() override { return server.handlers; }
    void OnHandled(const HandlerResult& result) override;
    void SendToBot(const Net::AnyMessage& message, ConnectionId bot);

    Platform::Engine& engine;
    const Gameplay::GameRemoteConfig& gameplayRemoteConfig;
    IMetricsReporter* const metrics;
    Net::NetworkServer server;
    const Platform::Subscription connects, disconnects;
    std::set<ConnectionId> bots;
    ConnectionId lastBot = 0;
};

}  // namespace Server
