#include "social/nakama/NakamaLine.h"

#include <boost/asio/ssl/host_name_verification.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/ssl.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>
#include <deque>

#include "core/net/HostConnector.h"
#include "core/net/ServerCertificate.h"

namespace Marrowvale::Nakama {

namespace beast = boost::beast;
namespace ssl = boost::asio::ssl;
namespace websocket = boost::beast::websocket;
using boost::asio::ip::tcp;
using Error = beast::error_code;

namespace {

constexpr size_t LongestText = 1024 * 1024;
// The connection is closed if no data arrives for this time. The server is pinged after half of it.
constexpr std::chrono::seconds Silence{30};

// The callbacks for the events of a connection.
struct Calls {
    std::function<void()> connected;
    std::function<void(const std::string&)> text;
    std::function<void(const std::string&)> lost;
};

// A WebSocket over TCP or TLS. With TLS, the server's certificate and host name are verified.
template <class Stream>
class LineOver final : public Socket::Line, public std::enable_shared_from_this<LineOver<Stream>> {
    static constexpr bool IsSecure = !std::is_same_v<Stream, beast::tcp_stream>;

    // Returns a completion handler that calls `next`. If the operation has failed, the handler reports a lost
    // connection instead. It does nothing after the connection has been closed.
    template <class Next>
    auto Then(Next next) {
        return [self = this->shared_from_this(), next](const Error& error, const auto&...) {
            if (!self->calls) return;
            error ? self->calls->lost(error.message()) : next();
        };
    }

public:
    LineOver(Calls calls, const ServerAddress& address, std::string target, boost::asio::io_context& io)
        : calls(std::move(calls)),
          host(address.host),
          port(static_cast<uint16_t>(address.port)),
          target(std::move(target)),
          connector(io.get_executor()),
          stream(MakeStream(io, context)) {}

    void Open() {
        connector.Connect(host, port, [this](const Error& error, tcp::socket socket) {
            if (error) return calls->lost(error.message());
            beast::get_lowest_layer(stream).socket() = std::move(socket);
            SecureLine();
        });
    }

    void Send(std::string text) override {
        texts.push_back(std::move(text));
        if (texts.size() == 1) Write();
    }

    void Close() override {
        calls.reset();
        beast::get_lowest_layer(stream).close();
    }

private:
    static websocket::stream<Stream> MakeStream(boost::asio::io_context& io, ssl::context& context) {
        if constexpr (IsSecure)
            return websocket::stream<Stream>(io, context);
        else
            return websocket::stream<Stream>(io);
    }

    void SecureLine() {
        if constexpr (IsSecure) {
            auto& secure = stream.next_layer();
            SSL_CTX_set_default_verify_paths(context.native_handle());
            TrustServerCertificate(context.native_handle());
            secure.set_verify_mode(ssl::verify_peer);
            secure.set_verify_callback(ssl::host_name_verification(host));
            SSL_set_tlsext_host_name(secure.native_handle(), host.c_str());
            secure.async_handshake(ssl::stream_base::client, Then([this] { ShakeHands(); }));
        } else {
            ShakeHands();
        }
    }

    void ShakeHands() {
        stream.set_option(websocket::stream_base::timeout{std::chrono::seconds(30), Silence, true});
        stream.read_message_max(LongestText);
        stream.async_handshake(host + ":" + std::to_string(port), target, Then([this] {
                                   calls->connected();
                                   Read();
                               }));
    }

    void Read() {
        if (!calls) return;
        stream.async_read(buffer, Then([this] {
                              const std::string text = beast::buffers_to_string(buffer.data());
                              buffer.clear();
                              calls->text(text);
                              Read();
                          }));
    }

    void Write() {
        stream.async_write(boost::asio::buffer(texts.front()), Then([this] {
                               texts.pop_front();
                               if (!texts.empty()) Write();
                           }));
    }

    std::optional<Calls> calls;  // empty after Close() was called
    const std::string host;
    const uint16_t port;
    const std::string target;
    Marrowvale::HostConnector connector;
    ssl::context context{ssl::context::tls_client};
    websocket::stream<Stream> stream;
    beast::flat_buffer buffer;
    std::deque<std::string> texts;  // messages to send; the first one is being sent now
};

}  // namespace

std::shared_ptr<Socket::Line> Socket::Line::Open(Socket& owner, const ServerAddress& address,
                                                 const std::string& target) {
    // Store the events until io.poll() has returned, because their handlers can destroy the socket and its io_context.
    const auto deliver = [&owner](auto call) { owner.due.push_back(std::move(call)); };
    Calls calls{[&owner, deliver] { deliver([&owner] { owner.OnConnected(); }); },
                [&owner, deliver](const std::string& text) { deliver([&owner, text] { owner.OnText(text); }); },
                [&owner, deliver](const std::string& reason) { deliver([&owner, reason] { owner.OnLost(reason); }); }};
    const auto open = [](auto line) -> std::shared_ptr<Line> {
        line->Open();
        return line;
    };
    if (!address.useSsl)
        return open(std::make_shared<LineOver<beast::tcp_stream>>(std::move(calls), address, target, owner.io));
    return open(
        std::make_shared<LineOver<beast::ssl_stream<beast::tcp_stream>>>(std::move(calls), address, target, owner.io));
}

}  // namespace Marrowvale::Nakama
