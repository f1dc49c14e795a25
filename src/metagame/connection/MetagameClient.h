#pragma once

#include "metagame/connection/IPitayaClient.h"

namespace Metagame {

// The game's long-lived connection to the back-end. Unwraps each reply, {"code", "msg", "payload"}: a code that
// contains 200 or 201 is a success, any other a failure.
//
// The handler is notified when the connection opens or ends, and decides when to reconnect.
class MetagameClient final : public Gameplay::IMetagameClient {
public:
    static constexpr int kHealthCheckTimeoutSeconds = 3;

    // After the first attempt to connect fails, there are up to connectionRetries more.
    MetagameClient(std::unique_ptr<IPitayaClient> client, std::string host, uint16_t port, int connectionRetries);

    HandlerPointer Handler() const override { return handler; }
    void SetHandler(HandlerPointer newHandler) override { handler = std::move(newHandler); }

    bool IsConnecting() const { return client && client->State() == PitayaClientState::Connecting; }
    bool IsConnected() const override { return client && client->State() == PitayaClientState::Connected; }
    bool IsDisconnected() const override { return !IsConnected(); }
    void Connect() override { BeginCycle(false); }
    void Reconnect() override { BeginCycle(true); }
    void Disconnect() override;
    void ForceDisconnect() override;
    void ClearCallbacks() override;
    // Ends the connection for good. Open requests are never answered, and later ones fail at once.
    void Destroy() override;

    void Request(const std::string& route, const boost::json::object& parameters, Success success, Failure failure,
                 std::optional<int> timeoutSeconds = {}) override;
    void HealthCheck(Success success, Failure failure) override;
    Platform::Subscription Subscribe(const std::string& route, Push callback) override;

private:
    void BeginCycle(bool isReconnection);
    void Attempt(bool isReconnection);
    void OnNetworkState(PitayaNetWorkState state, const Gameplay::NetworkError& error, bool isReconnection);

    std::unique_ptr<IPitayaClient> client;
    const std::string host;
    const uint16_t port;
    const int connectionRetries;
    int remainingAttempts = 0;
    HandlerPointer handler;
    Platform::Subscription listener;  // for the current attempt to connect, and the connection that follows
    std::map<std::string, Platform::Event<const boost::json::object&>> pushes;
};

}  // namespace Metagame
