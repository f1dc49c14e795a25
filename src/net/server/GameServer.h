#pragma once

#include <set>

#include "net/server/IGameServer.h"
#include "net/server/IMetricsReporter.h"
#include "net/transport/NetworkServer.h"

namespace Server {

// A match server's connections to clients on the network and to simulated bots.
class GameServer final : public IGameServer, public Platform::Tracked {
public:
    // All arguments must outlive the server.
    GameServer(Platform::Engine& engine, const Gameplay::GameRemoteConfig& gameplayRemoteConfig,
               IMetricsReporter* metrics = nullptr);

    // Starts listening on the port from the settings. At most maxVisitors spectators can be connected at the same time,
    // plus at most maxVisitors clients that haven't joined a match yet. The number of players isn't limited. Throws
    // std::system_error if another program uses the port.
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
