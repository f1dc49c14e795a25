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
    std::string caller;  // his address, also when a proxy of this machine has brought him
};

struct HttpReply {
    int status = 200;
    std::string body = {};
    std::string contentType = "application/json";
    std::filesystem::path file = {};  // which is sent in place of the body
};

// Serves HTTP on the thread that runs the io_context.
class HttpServer {
public:
    using Handler = std::function<HttpReply(const HttpRequest&)>;
    // Sees a request before its body has come, which nobody waits for when there is an answer already.
    using Porter = std::function<std::optional<HttpReply>(const HttpRequest&)>;
    // Gets the WebSockets of those whom the porter has let in.
    using Greeter = std::function<void(const HttpRequest&, const std::shared_ptr<WebSocket>&)>;
    // Tells the date of the answers, by which clients set their clocks.
    using Clock = std::function<Marrowvale::DateTime()>;

    // Throws a boost::system::system_error when the address is taken.
    HttpServer(boost::asio::io_context& io, const std::string& address, uint16_t port, Handler handler,
               Porter porter = {}, Greeter greeter = {}, Clock clock = Marrowvale::DeviceUtcNow);

    uint16_t Port() const { return door.Port(); }

private:
    Door door;
};

}  // namespace Backend
