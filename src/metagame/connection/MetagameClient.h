#pragma once

#include "metagame/connection/IPitayaClient.h"

namespace Metagame {

// The game's connection to the back-end. It can be closed and opened again.
//
// Each reply has the form {"code", "msg", "payload"}. If its code contains 200 or 201, the request has succeeded, and
// the success callback gets the payload. Otherwise, the request has failed.
//
// The handler is notified when the connection opens or closes, and decides when to reconnect.
class MetagameClient final : public Gameplay::IMetagameClient {
public:
    static constexpr int kHealthCheckTimeoutSeconds = 3;

    // If the first attempt to connect fails, the client makes up to connectionRetries further attempts.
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
    // Ends the connection for good. Open requests never get a reply, and later requests fail immediately.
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
    Platform::Subscription listener;  // listens to the client while it is connecting or connected
    std::map<std::string, Platform::Event<const boost::json::object&>> pushes;
};

}  // namespace Metagame
