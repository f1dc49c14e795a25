#pragma once

#include <memory>
#include <optional>
#include <string>

#include "core/net/Endpoint.h"
#include "net/client/IGameClient.h"
#include "net/client/LatencyMonitor.h"
#include "net/transport/NetworkClient.h"

namespace Gameplay {

// Carries the messages of a match over the network.
class NetworkGameClient final : public IGameClient {
public:
    // A proxy stands between the players and the match servers: all connections go there instead.
    explicit NetworkGameClient(Platform::Engine& engine, std::optional<Marrowvale::Endpoint> proxy = {});

    void Connect(const std::string& host, uint16_t port, std::function<void()> success, OnFailure failure) override;
    void Disconnect() override;
    void Dispose() override;
    void Send(const Net::AnyMessage& message) override { client.Send(message); }
    Net::MessageHandlers<>& Handlers() override { return client.handlers; }
    void StartLatencyMonitor(int32_t period, std::function<void(const Samples&)> onComplete) override {
        latencyMonitor.StartMonitoring(period, std::move(onComplete));
    }
    void StopLatencyMonitor() override { latencyMonitor.StopMonitoring(); }

private:
    void OnConnected();
    void OnDisconnected();

    const std::optional<Marrowvale::Endpoint> proxy;
    Net::NetworkClient client;
    LatencyMonitor latencyMonitor;
    // Of the connect in progress.
    std::function<void()> onConnected;
    OnFailure onConnectError;

    Platform::Subscription connections[3];
};

// The transport of an online match. The proxy's address comes with the match as "host:port"; none for an empty text.
std::unique_ptr<IGameClient> CreateConnectionClient(Platform::Engine& engine, const std::string& proxyAddress);

}  // namespace Gameplay
