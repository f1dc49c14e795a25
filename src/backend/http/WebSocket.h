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
    // Disconnects the client if too many messages wait because it doesn't read them.
    virtual void Send(std::string text) = 0;
    virtual void Close() = 0;

    // Called for each message. If the callback throws an exception, the connection is closed.
    std::function<void(const std::string& text)> onText;
    // Called once, as the last callback.
    std::function<void()> onClosed;
};

}  // namespace Backend
