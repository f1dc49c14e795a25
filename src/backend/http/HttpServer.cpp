#include "backend/http/HttpServer.h"

#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket/rfc6455.hpp>
#include <ctime>
#include <optional>

#include "backend/connector/Allowance.h"
#include "backend/http/WebSocketLine.h"
#include "core/logging/ExceptionReports.h"
#include "core/logging/Logger.h"

namespace Backend {

namespace beast = boost::beast;
namespace http = boost::beast::http;
using boost::asio::ip::tcp;

namespace {

constexpr std::chrono::seconds Timeout{30};
constexpr uint64_t SlowestDownload = 16 * 1024;  // in bytes per second
constexpr uint64_t LargestBody = 16 * 1024 * 1024;
constexpr uint64_t LargestBodyOfStrangers = 256 * 1024;

std::string DateOf(Marrowvale::DateTime moment) {
    const std::time_t seconds = Marrowvale::ToEpoch(moment);
    std::tm utc{};
    char text[sizeof("Mon, 05 Jan 2026 10:00:00 GMT")];
    std::strftime(text, sizeof(text), "%a, %d %b %Y %H:%M:%S GMT", gmtime_r(&seconds, &utc));
    return text;
}

// Returns the client's address, even behind a proxy. The proxy sends this address in a header, which is trusted only if
// the proxy runs on this machine.
std::string AddressOf(const tcp::endpoint& caller, const http::fields& head) {
    const std::string address = caller.address().to_string();
    const std::string told(head["X-Real-IP"]);
    return told.empty() || !IsThisMachine(address) ? address : told;
}

struct Handlers {
    HttpServer::Handler handler;
    HttpServer::HeaderCheck headerCheck;
    HttpServer::WebSocketHandler webSocketHandler;
    HttpServer::Clock clock;
};

class HttpConnection : public std::enable_shared_from_this<HttpConnection> {
public:
    HttpConnection(tcp::socket socket, Door::Stranger stranger, std::shared_ptr<const Handlers> handlers)
        : stream(std::move(socket)), stranger(std::move(stranger)), handlers(std::move(handlers)) {}

    void Read() {
        parser.emplace();
        parser->body_limit(LargestBody);
        stream.expires_after(Timeout);
        http::async_read_header(stream, buffer, *parser, [self = shared_from_this()](beast::error_code error, size_t) {
            if (!error) self->TakeHeader();
        });
    }

private:
    void TakeHeader() {
        beast::error_code error;
        const tcp::endpoint caller = stream.socket().remote_endpoint(error);
        if (error) return;
        const auto& head = parser->get();
        request = {.method = std::string(head.method_string()),
                   .target = std::string(head.target()),
                   .authorization = std::string(head[http::field::authorization]),
                   .body = "",
                   .caller = AddressOf(caller, head)};
        if (handlers->headerCheck) {
            if (std::optional<HttpReply> refusal = handlers->headerCheck(request))
                return Send(std::move(*refusal), false);
        }
        if (handlers->webSocketHandler && beast::websocket::is_upgrade(head)) {
            return OpenWebSocket(std::move(stream), parser->release(),
                                 [handlers = handlers, request = std::move(request)](const auto& socket) {
                                     handlers->webSocketHandler(request, socket);
                                 });
        }
        // Only match servers may send large bodies, and they always use PUT.
        if (head.method() != http::verb::put) {
            if (parser->content_length().value_or(0) > LargestBodyOfStrangers) return Send({413}, false);
            parser->body_limit(LargestBodyOfStrangers);
        }
        http::async_read(stream, buffer, *parser, [self = shared_from_this()](beast::error_code failure, size_t) {
            if (!failure) self->Answer();
        });
    }

    void Answer() {
        request.body = std::move(parser->get().body());
        HttpReply reply;
        try {
            reply = handlers->handler(request);
        } catch (const std::exception& failure) {
            Logger::LogError(failure, "The request {Method} {Target} has failed", request.method, request.target);
            // Use the same text for all requests, so that repeated failures are grouped into a single report.
            Marrowvale::ReportException(failure, "A request has failed");
            reply.status = 500;
        }
        Send(std::move(reply), parser->get().keep_alive());
    }

    void Send(HttpReply reply, bool keepAlive) {
        if (reply.file.empty()) return Write<http::string_body>(reply, std::move(reply.body), keepAlive);
        // Send the file in pieces, as fast as the client reads it. Otherwise, a client that requests many files without
        // reading them could use up the memory.
        http::file_body::value_type file;
        beast::error_code error;
        file.open(reply.file.c_str(), beast::file_mode::scan, error);
        if (error) {
            Logger::LogError("The file {File} cannot be sent: {Reason}", reply.file.string(), error.message());
            return Send({500}, keepAlive);
        }
        Write<http::file_body>(reply, std::move(file), keepAlive);
    }

    template <class Body>
    void Write(const HttpReply& reply, typename Body::value_type body, bool keepAlive) {
        const auto response = std::make_shared<http::response<Body>>(
            http::int_to_status(static_cast<unsigned>(reply.status)), parser->get().version());
        response->set(http::field::date, DateOf(handlers->clock()));
        response->set(http::field::content_type, reply.contentType);
        response->keep_alive(keepAlive);
        response->body() = std::move(body);
        response->prepare_payload();
        stream.expires_after(Timeout + std::chrono::seconds(response->payload_size().value_or(0) / SlowestDownload));
        http::async_write(stream, *response, [self = shared_from_this(), response](beast::error_code failure, size_t) {
            if (!failure && response->keep_alive()) self->Read();
        });
    }

    beast::tcp_stream stream;
    const Door::Stranger stranger;
    const std::shared_ptr<const Handlers> handlers;
    beast::flat_buffer buffer;
    std::optional<http::request_parser<http::string_body>> parser;
    HttpRequest request;
};

}  // namespace

HttpServer::HttpServer(boost::asio::io_context& io, const std::string& address, uint16_t port, Handler handler,
                       HeaderCheck headerCheck, WebSocketHandler webSocketHandler, Clock clock)
    : door(io, address, port,
           [handlers = std::make_shared<const Handlers>(std::move(handler), std::move(headerCheck),
                                                        std::move(webSocketHandler), std::move(clock))](
               tcp::socket socket, Door::Stranger stranger) {
               std::make_shared<HttpConnection>(std::move(socket), std::move(stranger), handlers)->Read();
           }) {}

}  // namespace Backend
