#pragma once

#include <memory>
#include <optional>
#include <string>

#include "core/net/Endpoint.h"
#include "net/client/IGameClient.h"
#include "net/client/LatencyMonitor.h"
#include "net/transport/NetworkClient.h"

namespace Gameplay {

// Transports the messages of a match over the network.
class NetworkGameClient final : public IGameClient {
public:
    // If `proxy` is set, the client always connects to the proxy instead of the match server.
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
    // The callbacks for the current attempt to connect.
    std::function<void()> onConnected;
    OnFailure onConnectError;

    Platform::Subscription connections[3];
};

// Creates the client that transports the messages of an online match. proxyAddress has the form "host:port", and is
// empty if there is no proxy.
std::unique_ptr<IGameClient> CreateConnectionClient(Platform::Engine& engine, const std::string& proxyAddress);

}  // namespace Gameplay
