#pragma once

#include <functional>
#include <memory>
#include <string>

namespace Backend {

// A client's line on which both sides send texts. All calls come on the server's thread.
class WebSocket {
public:
    virtual ~WebSocket() = default;
    // A client who does not read is disconnected.
    virtual void Send(std::string text) = 0;
    virtual void Close() = 0;

    // An exception that leaves it ends the line.
    std::function<void(const std::string& text)> onText;
    // The last call.
    std::function<void()> onClosed;
};

}  // namespace Backend
