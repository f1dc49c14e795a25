#include "net/client/NetworkGameClient.h"

#include <utility>

#include "core/logging/Logger.h"

namespace Gameplay {

NetworkGameClient::NetworkGameClient(Platform::Engine& engine, std::optional<Marrowvale::Endpoint> proxy)
    : proxy(std::move(proxy)),
      client(engine),
      latencyMonitor(engine, [this] { return client.RoundTrip(); }),
      connections{client.onConnected.Add([this] { OnConnected(); }),
                  client.onDisconnected.Add([this] { OnDisconnected(); }),
                  client.onError.Add(
                      [this](Net::TransportError error, const std::string& text) { OnErrorHandler(error, text); })} {}

void NetworkGameClient::Connect(const std::string& host, uint16_t port, std::function<void()> success,
                                OnFailure failure) {
    onConnected = std::move(success);
    onConnectError = std::move(failure);
    client.Connect(proxy ? proxy->host : host, proxy ? proxy->port : port);
}

void NetworkGameClient::Disconnect() {
    latencyMonitor.StopMonitoring();
    client.Disconnect();
}

void NetworkGameClient::Dispose() {
    for (Platform::Subscription& connection : connections) connection.End();
    latencyMonitor.Cancel();
    client.handlers.Clear();
    client.Disconnect();
}

void NetworkGameClient::OnConnected() {
    onConnectError = nullptr;
    latencyMonitor.ResumeMonitoring();
    if (const auto success = std::exchange(onConnected, nullptr)) success();
}

void NetworkGameClient::OnDisconnected() {
    onConnected = nullptr;
    if (const auto failure = std::exchange(onConnectError, nullptr)) {
        failure(Net::TransportError::ConnectionClosed, "");
    } else {
        OnDisconnectedHandler();
    }
}

std::unique_ptr<IGameClient> CreateConnectionClient(Platform::Engine& engine, const std::string& proxyAddress) {
    const auto proxy = Marrowvale::Endpoint::Parse(proxyAddress);
    if (!proxy && !proxyAddress.empty()) {
        Logger::LogError("Ignoring the match proxy {ProxyAddress} because it is not a valid address", proxyAddress);
    }
    return std::make_unique<NetworkGameClient>(engine, proxy);
}

}  // namespace Gameplay
