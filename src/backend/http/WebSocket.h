#pragma once

#include <functional>
#include <memory>
#include <string>

namespace Backend {

// A WebSocket connection with a client, for text messages. All callbacks run on the server's thread, and all functions
// must be called there.
class WebSocket {
public:
    virtual ~WebSocket() = default;
    // Sends a message. If too many messages are waiting because the client doesn't read them, disconnects the client.
    virtual void Send(std::string text) = 0;
    virtual void Close() = 0;

    // Called for each message. If the callback throws an exception, the connection is closed.
    std::function<void(const std::string& text)> onText;
    // Called once when the connection is closed. No other callback runs after this one.
    std::function<void()> onClosed;
};

}  // namespace Backend
