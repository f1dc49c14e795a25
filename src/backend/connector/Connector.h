#pragma once

#include <boost/json/object.hpp>
#include <filesystem>
#include <functional>
#include <vector>

#include "backend/connector/Door.h"
#include "backend/connector/Session.h"

namespace Backend {

// Takes the clients' connections, and their requests one after another. A client that does not read its answers is not
// listened to, and one that falls silent or sends nonsense is disconnected.
class Connector {
public:
    struct Settings {
        std::string address;
        uint16_t port = 0;                // 0: a free one
        std::vector<std::string> routes;  // that clients may ask for
        std::chrono::milliseconds heartbeat{30000};
        // Both together let clients come over TLS, and only so.
        std::filesystem::path certificate = {}, privateKey = {};
    };
    struct Handlers {
        // Gives the reply's body, as JSON, once.
        std::function<void(const std::shared_ptr<Session>&, const std::string& route, const boost::json::object& body,
                           std::function<void(std::string)> give)>
            request;
        std::function<void(Session&)> disconnected;
    };

    // Throws a boost::system::system_error when the address is taken, and a DataError when the certificate cannot be
    // used.
    Connector(boost::asio::io_context& io, const Settings& settings, Handlers handlers);

    uint16_t Port() const { return door.Port(); }

private:
    Door door;
};

}  // namespace Backend
