#pragma once

#include <cstdint>
#include <span>

#include "net/messages/MessageType.h"

namespace Server {

// Who talks with the server: clients have the numbers 1, 2, 3 and so on, bots negative ones.
using ConnectionId = int32_t;
constexpr ConnectionId NoConnection = 0;

// The way out of a match session.
class IMatchRouter {
public:
    virtual ~IMatchRouter() = default;
    // To each in turn. What goes to nobody is lost.
    virtual void SendMessage(const Net::AnyMessage& message, std::span<const ConnectionId> connections) = 0;
    void SendMessage(const Net::AnyMessage& message, ConnectionId connection) {
        SendMessage(message, {&connection, 1});
    }
};

}  // namespace Server
