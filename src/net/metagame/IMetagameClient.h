#pragma once

#include <boost/json/object.hpp>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "platform/loop/Event.h"

namespace Gameplay {

class IMetagameClient;

struct NetworkError {
    std::string Error;
    std::string Description;
};

// Called when the state of the connection to the back-end changes.
class IMetagameClientHandler {
public:
    virtual ~IMetagameClientHandler() = default;

    Platform::Event<IMetagameClient&, const NetworkError&> Disconnected;

    virtual void OnConnected(IMetagameClient& client) = 0;
    virtual void OnFailedToConnect(IMetagameClient& client, const NetworkError& error) = 0;
    virtual void OnReconnected(IMetagameClient& client) = 0;
    virtual void OnDisconnected(IMetagameClient& client, const NetworkError& error) = 0;
    virtual void OnKicked(IMetagameClient& client) = 0;
    virtual void OnAppPause(IMetagameClient& client, bool paused) = 0;
};

// The connection to the back-end, which manages everything around the matches. All callbacks run on the main thread.
class IMetagameClient {
public:
    using Success = std::function<void(const boost::json::object& payload)>;
    using Failure =
        std::function<void(const std::string& message, const std::string& code, const boost::json::object& reply)>;
    using HandlerPointer = std::shared_ptr<IMetagameClientHandler>;

    virtual ~IMetagameClient() = default;

    virtual HandlerPointer Handler() const = 0;
    virtual void SetHandler(HandlerPointer handler) = 0;

    virtual bool IsConnected() const = 0;
    virtual bool IsDisconnected() const = 0;
    virtual void Connect() = 0;
    virtual void Reconnect() = 0;
    // Closes the connection without notifying the handler.
    virtual void Disconnect() = 0;
    // Closes the connection as if it had been lost, so the handler is notified.
    virtual void ForceDisconnect() = 0;
    virtual void ClearCallbacks() = 0;
    virtual void Destroy() = 0;

    // Uses the connection's default timeout if none is given.
    virtual void Request(const std::string& route, const boost::json::object& parameters, Success success,
                         Failure failure, std::optional<int> timeoutSeconds = {}) = 0;
    virtual void HealthCheck(Success success, Failure failure) = 0;
    // Calls the callback for every message that the back-end sends on this route without being asked. A route can have
    // several subscribers.
    using Push = std::function<void(const boost::json::object& message)>;
    [[nodiscard]] virtual Platform::Subscription Subscribe(const std::string& route, Push callback) = 0;
};

}  // namespace Gameplay
