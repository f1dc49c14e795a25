#pragma once

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <functional>
#include <memory>
#include <string>

namespace Backend {

struct HttpRequest {
    std::string method;
    std::string target;
    std::string authorization;
    std::string body;
    std::string caller;  // his address
};

struct HttpReply {
    int status = 200;
    std::string body = {};
    std::string contentType = "application/json";
};

// Serves HTTP on the thread that runs the io_context.
class HttpServer {
public:
    using Handler = std::function<HttpReply(const HttpRequest&)>;

    // Throws a boost::system::system_error when the address is taken.
    HttpServer(boost::asio::io_context& io, const std::string& address, uint16_t port, Handler handler);

    uint16_t Port() const { return acceptor.local_endpoint().port(); }

private:
    void Accept();

    boost::asio::ip::tcp::acceptor acceptor;
    const std::shared_ptr<const Handler> handler;
};

}  // namespace Backend
