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

// Gets notified when the connection to the back-end changes, or when the game goes to the background.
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

// The connection to the back-end, which manages everything except the matches themselves. All callbacks run on the main
// thread.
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
    // Closes the connection, and doesn't notify the handler.
    virtual void Disconnect() = 0;
    // Closes the connection and notifies the handler, as if the connection had been lost.
    virtual void ForceDisconnect() = 0;
    virtual void ClearCallbacks() = 0;
    virtual void Destroy() = 0;

    // Sends a request. If no timeout is given, the default timeout applies.
    virtual void Request(const std::string& route, const boost::json::object& parameters, Success success,
                         Failure failure, std::optional<int> timeoutSeconds = {}) = 0;
    virtual void HealthCheck(Success success, Failure failure) = 0;
    // Calls the callback for each push message that the back-end sends on this route. A route can have several
    // subscribers.
    using Push = std::function<void(const boost::json::object& message)>;
    [[nodiscard]] virtual Platform::Subscription Subscribe(const std::string& route, Push callback) = 0;
};

}  // namespace Gameplay
