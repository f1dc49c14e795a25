#include "backend/http/HttpServer.h"

#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <ctime>
#include <optional>

#include "core/logging/Logger.h"

namespace Backend {

namespace beast = boost::beast;
namespace http = boost::beast::http;
using boost::asio::ip::tcp;

namespace {

constexpr std::chrono::seconds Timeout{30};
constexpr uint64_t LargestBody = 16 * 1024 * 1024;

std::string Now() {
    const std::time_t now = std::time(nullptr);
    std::tm utc{};
    char text[sizeof("Mon, 05 Jan 2026 10:00:00 GMT")];
    std::strftime(text, sizeof(text), "%a, %d %b %Y %H:%M:%S GMT", gmtime_r(&now, &utc));
    return text;
}

class HttpConnection : public std::enable_shared_from_this<HttpConnection> {
public:
    HttpConnection(tcp::socket socket, std::shared_ptr<const HttpServer::Handler> handler)
        : stream(std::move(socket)), handler(std::move(handler)) {}

    void Read() {
        parser.emplace();
        parser->body_limit(LargestBody);
        stream.expires_after(Timeout);
        http::async_read(stream, buffer, *parser, [self = shared_from_this()](beast::error_code error, size_t) {
            if (!error) self->Answer();
        });
    }

private:
    void Answer() {
        const http::request<http::string_body> request = parser->release();
        beast::error_code error;
        const tcp::endpoint caller = stream.socket().remote_endpoint(error);
        if (error) return;
        HttpReply reply;
        try {
            reply = (*handler)({.method = std::string(request.method_string()),
                                .target = std::string(request.target()),
                                .authorization = std::string(request[http::field::authorization]),
                                .body = request.body(),
                                .caller = caller.address().to_string()});
        } catch (const std::exception& failure) {
            Logger::LogError(failure, "The request {Method} {Target} has failed", std::string(request.method_string()),
                             std::string(request.target()));
            reply.status = 500;
        }
        response = {http::int_to_status(static_cast<unsigned>(reply.status)), request.version()};
        response.set(http::field::date, Now());  // clients set their clocks by it
        response.set(http::field::content_type, reply.contentType);
        response.keep_alive(request.keep_alive());
        response.body() = std::move(reply.body);
        response.prepare_payload();
        http::async_write(stream, response, [self = shared_from_this()](beast::error_code failure, size_t) {
            if (!failure && self->response.keep_alive()) self->Read();
        });
    }

    beast::tcp_stream stream;
    beast::flat_buffer buffer;
    std::optional<http::request_parser<http::string_body>> parser;
    http::response<http::string_body> response;
    const std::shared_ptr<const HttpServer::Handler> handler;
};

}  // namespace

HttpServer::HttpServer(boost::asio::io_context& io, const std::string& address, uint16_t port, Handler handler)
    : acceptor(io, {boost::asio::ip::make_address(address), port}), handler(std::make_shared<const Handler>(std::move(handler))) {
    Accept();
}

void HttpServer::Accept() {
    acceptor.async_accept([this](const boost::system::error_code& error, tcp::socket socket) {
        if (error == boost::asio::error::operation_aborted) return;
        if (!error) std::make_shared<HttpConnection>(std::move(socket), handler)->Read();
        Accept();
    });
}

}  // namespace Backend
