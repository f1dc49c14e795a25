#pragma once

#include <boost/json/object.hpp>
#include <filesystem>
#include <functional>
#include <vector>

#include "backend/connector/Door.h"
#include "backend/connector/Session.h"

namespace Backend {

// Accepts connections from clients and handles their requests one after another. Stops reading requests from a client
// that doesn't read the replies. Disconnects a client that falls silent or sends invalid data.
class Connector {
public:
    struct Settings {
        std::string address;
        uint16_t port = 0;                // 0: any free port
        std::vector<std::string> routes;  // the requests that clients may send
        std::chrono::milliseconds heartbeat{30000};
        // If both are set, clients must connect with TLS.
        std::filesystem::path certificate = {}, privateKey = {};
    };
    struct Handlers {
        // Handles a client's request. Must call `give` once, with the reply's body as JSON.
        std::function<void(const std::shared_ptr<Session>&, const std::string& route, const boost::json::object& body,
                           std::function<void(std::string)> give)>
            request;
        std::function<void(Session&)> disconnected;
    };

    // Throws a boost::system::system_error if the port is taken, and a DataError if the certificate is invalid.
    Connector(boost::asio::io_context& io, const Settings& settings, Handlers handlers);

    uint16_t Port() const { return door.Port(); }

private:
    Door door;
};

}  // namespace Backend
