#pragma once

#include <cstdint>
#include <span>

#include "net/messages/MessageType.h"

namespace Server {

// The id of a connection to the match server. Clients have the ids 1, 2, 3 and so on. Bots have negative ids.
using ConnectionId = int32_t;
constexpr ConnectionId NoConnection = 0;

// Sends messages from the matches to clients and bots.
class IMatchRouter {
public:
    virtual ~IMatchRouter() = default;
    // Sends a message to all of these connections. Ignores ids of connections that don't exist.
    virtual void SendMessage(const Net::AnyMessage& message, std::span<const ConnectionId> connections) = 0;
    void SendMessage(const Net::AnyMessage& message, ConnectionId connection) {
        SendMessage(message, {&connection, 1});
    }
};

}  // namespace Server
