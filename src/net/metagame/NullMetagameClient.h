#pragma once

#include <utility>

#include "net/metagame/IMetagameClient.h"

namespace Gameplay {

// Ignores all events of the connection.
class NullMetagameClientHandler final : public IMetagameClientHandler {
public:
    void OnConnected(IMetagameClient&) override {}
    void OnFailedToConnect(IMetagameClient&, const NetworkError&) override {}
    void OnReconnected(IMetagameClient&) override {}
    void OnDisconnected(IMetagameClient&, const NetworkError&) override {}
    void OnKicked(IMetagameClient&) override {}
    void OnAppPause(IMetagameClient&, bool) override {}
};

// Replaces the connection in programs without a back-end. It is neither connected nor disconnected, and never calls any
// callbacks.
class NullMetagameClient : public IMetagameClient {
public:
    HandlerPointer Handler() const override { return handler; }
    void SetHandler(HandlerPointer newHandler) override { handler = std::move(newHandler); }

    bool IsConnected() const override { return false; }
    bool IsDisconnected() const override { return false; }
    void Connect() override {}
    void Reconnect() override {}
    void Disconnect() override {}
    void ForceDisconnect() override {}
    void ClearCallbacks() override {}
    void Destroy() override {}

    void Request(const std::string&, const boost::json::object&, Success, Failure, std::optional<int>) override {}
    void HealthCheck(Success, Failure) override {}
    Platform::Subscription Subscribe(const std::string&, Push) override { return {}; }

private:
    HandlerPointer handler = std::make_shared<NullMetagameClientHandler>();
};

}  // namespace Gameplay
