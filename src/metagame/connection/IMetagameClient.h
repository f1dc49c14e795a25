#pragma once

#include <boost/json/fwd.hpp>
#include <functional>
#include <string>

#include "platform/loop/Event.h"

namespace Gameplay {

class IMetagameClient;

struct NetworkError {
    std::string Error;
    std::string Description;
};

// Hears what becomes of the connection.
class IMetagameClientHandler {
public:
    virtual ~IMetagameClientHandler() = default;
    virtual void OnConnected(IMetagameClient& client) = 0;
    virtual void OnFailedToConnect(IMetagameClient& client, const NetworkError& error) = 0;
    virtual void OnReconnected(IMetagameClient& client) = 0;
    virtual void OnDisconnected(IMetagameClient& client, const NetworkError& error) = 0;
    virtual void OnKicked(IMetagameClient& client) = 0;
    virtual void OnAppPause(IMetagameClient& client, bool paused) = 0;
    Platform::Event<IMetagameClient&, const NetworkError&> Disconnected;
};

// The connection to the metagame's back-end. It calls back on the main thread, and never from within the
// call.
class IMetagameClient {
public:
    // The payload is null when the reply says so. Of a failure there may be no message or no code.
    using Success = std::function<void(const boost::json::value& payload)>;
    using Failure = std::function<void(const std::string& message, const std::string& code,
                                       const boost::json::value& reply)>;
    static constexpr int DefaultTimeout = -1;

    virtual ~IMetagameClient() = default;

    // In seconds. Null parameters are an empty object.
    virtual void Request(const std::string& route, const boost::json::value& parameters, int timeout,
                         Success success, Failure failure) = 0;
    virtual void HealthCheck(Success success, Failure failure) = 0;

    // Pushes of a route, until the subscription ends.
    [[nodiscard]] virtual Platform::Subscription Subscribe(
        const std::string& route, std::function<void(const boost::json::object& push)> callback) = 0;

    virtual bool IsConnected() const = 0;
    bool IsDisconnected() const { return !IsConnected(); }
    virtual void Connect() = 0;
    virtual void Reconnect() = 0;
    // The handler hears nothing of the first, and reconnects after the second.
    virtual void Disconnect() = 0;
    virtual void ForceDisconnect() = 0;

    // Nobody hears of the connection after ClearCallbacks. After Destroy every request fails.
    virtual void SetHandler(IMetagameClientHandler& handler) = 0;
    virtual void ClearCallbacks() = 0;
    virtual void Destroy() = 0;
};

}  // namespace Gameplay
