#pragma once

#include <boost/json/object.hpp>
#include <functional>

#include "backend/connector/Door.h"
#include "backend/connector/Session.h"

namespace Backend {

// Takes the clients' connections: a JSON object a line.
//
//     client  {"id": 7, "route": "metagame.playerHandler.create", "body": {...}}
//     server  {"id": 7, "body": {"code": "TEN-200", "msg": "", "payload": {...}}}
//     server  {"route": "metagame.matchmakingHandler.matchFound", "body": {...}}
//
// Requests are done one after another. A client that does not read its answers is not listened to, and one
// that says nothing for a while, or sends nonsense, is disconnected.
class Connector {
public:
    struct Handlers {
        // The reply's body, as JSON.
        std::function<std::string(const std::shared_ptr<Session>&, const std::string& route,
                                  const boost::json::object& body)>
            request;
        std::function<void(Session&)> disconnected;
    };

    // Throws a boost::system::system_error when the address is taken.
    Connector(boost::asio::io_context& io, const std::string& address, uint16_t port, Handlers handlers);

    uint16_t Port() const { return door.Port(); }

private:
    Door door;
};

}  // namespace Backend
