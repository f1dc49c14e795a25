#pragma once

#include <filesystem>
#include <optional>

#include "backend/connector/Door.h"
#include "backend/http/WebSocket.h"
#include "core/time/DateTime.h"

namespace Backend {

struct HttpRequest {
    std::string method;
    std::string target;
    std::string authorization;
    std::string body;
    std::string caller;  // the client's address, even behind a proxy on this machine
};

struct HttpReply {
    int status = 200;
    std::string body = {};
    std::string contentType = "application/json";
    std::filesystem::path file = {};  // if set, it is sent instead of the body
};

// Serves HTTP on the thread that runs the io_context.
class HttpServer {
public:
    using Handler = std::function<HttpReply(const HttpRequest&)>;
    // Called before a request's body is received. If it returns a reply, the server sends it and skips the body.
    using HeaderCheck = std::function<std::optional<HttpReply>(const HttpRequest&)>;
    // Called with new WebSocket connections, unless the header check has refused them.
    using WebSocketHandler = std::function<void(const HttpRequest&, const std::shared_ptr<WebSocket>&)>;
    // Returns the time for the Date header of replies, by which clients set their clocks.
    using Clock = std::function<Marrowvale::DateTime()>;

    // Throws a boost::system::system_error if the port is in use.
    HttpServer(boost::asio::io_context& io, const std::string& address, uint16_t port, Handler handler,
               HeaderCheck headerCheck = {}, WebSocketHandler webSocketHandler = {},
               Clock clock = Marrowvale::DeviceUtcNow);

    uint16_t Port() const { return door.Port(); }

private:
    Door door;
};

}  // namespace Backend
