#pragma once

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/json/object.hpp>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "backend/storage/Players.h"

namespace Backend {

// The connection of one client. Who he is, is known once he has shown his access token.
class Session {
public:
    virtual ~Session() = default;
    // What the client has not asked for. Lost when he is gone.
    virtual void Push(const std::string& route, const boost::json::object& body) = 0;

    std::string publicId;  // empty until then
    std::string accessToken;
};

// Takes the clients' connections: a JSON object a line.
//
//     client  {"id": 7, "route": "metagame.playerHandler.create", "body": {...}}
//     server  {"id": 7, "body": {"code": "TEN-200", "msg": "", "payload": {...}}}
//     server  {"route": "metagame.matchmakingHandler.matchFound", "body": {...}}
class Connector {
public:
    struct Handlers {
        // The reply's body.
        std::function<boost::json::object(const std::shared_ptr<Session>&, const std::string& route,
                                          const boost::json::object& body)>
            request;
        std::function<void(Session&)> disconnected;
    };

    // Throws a boost::system::system_error when the address is taken.
    Connector(boost::asio::io_context& io, const std::string& address, uint16_t port, Handlers handlers);

    uint16_t Port() const { return acceptor.local_endpoint().port(); }

private:
    void Accept();

    boost::asio::ip::tcp::acceptor acceptor;
    const std::shared_ptr<const Handlers> handlers;
};

}  // namespace Backend
