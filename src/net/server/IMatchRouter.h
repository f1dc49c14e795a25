#pragma once

#include <cstdint>
#include <span>

#include "net/messages/MessageType.h"

namespace Server {

// Identifies a connection to the server. Clients have the numbers 1, 2, 3 and so on; bots have negative ones.
using ConnectionId = int32_t;
constexpr ConnectionId NoConnection = 0;

// Sends the messages of match sessions.
class IMatchRouter {
public:
    virtual ~IMatchRouter() = default;
    // Sends the message to each of these connections. Unknown connections are skipped.
    virtual void SendMessage(const Net::AnyMessage& message, std::span<const ConnectionId> connections) = 0;
    void SendMessage(const Net::AnyMessage& message, ConnectionId connection) {
        SendMessage(message, {&connection, 1});
    }
};

}  // namespace Server
