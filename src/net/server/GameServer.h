#pragma once

#include <set>

#include "net/server/IGameServer.h"
#include "net/server/IMetricsReporter.h"
#include "net/transport/NetworkServer.h"

namespace Server {

// The match server for bots and for clients on the network.
class GameServer final : public IGameServer, public Platform::Tracked {
public:
    // The parameters must outlive the server.
    GameServer(Platform::Engine& engine, const Gameplay::GameRemoteConfig& gameplayRemoteConfig,
               IMetricsReporter* metrics = nullptr);

    // Starts listening. Besides the players of running matches, at most maxVisitors visitors and as many strangers can
    // connect. Throws a std::system_error if the port is taken.
    void Initialize(int maxVisitors) { server.Listen(maxVisitors); }
    void Stop() { server.Stop(); }
    uint16_t Port() const { return server.Port(); }

    const Gameplay::GameRemoteConfig& GameplayRemoteConfig() const override { return gameplayRemoteConfig; }
    // Bots confirm a PrepareMatchMessage at once, and disconnect when their match has ended or was cancelled.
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
