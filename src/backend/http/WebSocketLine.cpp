#include "backend/http/WebSocketLine.h"

#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>
#include <deque>

#include "core/logging/Logger.h"

namespace Backend {

namespace beast = boost::beast;
namespace websocket = boost::beast::websocket;

namespace {

constexpr size_t LongestText = 16 * 1024;
constexpr size_t CloseAboveUnsentBytes = 1024 * 1024;  // limit for messages that the client doesn't read
// A client that is silent for this long is disconnected. After half of this time, it gets a ping.
constexpr std::chrono::seconds Silence{60};

class WebSocketLine final : public WebSocket, public std::enable_shared_from_this<WebSocketLine> {
public:
    explicit WebSocketLine(beast::tcp_stream connection) : stream(std::move(connection)) {
        beast::get_lowest_layer(stream).expires_never();  // the WebSocket has its own timeouts
        stream.set_option(websocket::stream_base::timeout{std::chrono::seconds(30), Silence, true});
        stream.read_message_max(LongestText);
    }

    template <class Request, class Greet>
    void Accept(Request asked, Greet greet) {
        const auto request = std::make_shared<Request>(std::move(asked));
        stream.async_accept(*request,
                            [self = shared_from_this(), request, greet = std::move(greet)](beast::error_code error) {
                                if (error) return;
                                greet(self);
                                self->Read();
                            });
    }

    void Send(std::string text) override {
        if (hasEnded) return;
        waitingBytes += text.size();
        if (waitingBytes > CloseAboveUnsentBytes) return Close();
        texts.push_back(std::move(text));
        if (texts.size() == 1) Write();
    }

    void Close() override { beast::get_lowest_layer(stream).close(); }  // the pending read fails and calls End

private:
    void Read() {
        stream.async_read(buffer, [self = shared_from_this()](beast::error_code error, size_t) {
            if (error || !self->stream.got_text()) return self->End();
            const std::string text = beast::buffers_to_string(self->buffer.data());
            self->buffer.clear();
            try {
                if (self->onText) self->onText(text);
            } catch (const std::exception& failure) {
                Logger::LogWarning(failure, "Closing a client's connection after an invalid message");
                return self->End();
            }
            self->Read();
        });
    }

    void Write() {
        stream.text(true);
        stream.async_write(boost::asio::buffer(texts.front()),
                           [self = shared_from_this()](beast::error_code error, size_t) {
                               if (error) return;  // the pending read fails as well, and calls End
                               self->waitingBytes -= self->texts.front().size();
                               self->texts.pop_front();
                               if (!self->texts.empty()) self->Write();
                           });
    }

    void End() {
        hasEnded = true;
        Close();
        if (onClosed) onClosed();
        onText = {};
        onClosed = {};
    }

    websocket::stream<beast::tcp_stream> stream;
    beast::flat_buffer buffer;
    std::deque<std::string> texts;  // the first one is being sent
    size_t waitingBytes = 0;
    bool hasEnded = false;
};

}  // namespace

void OpenWebSocket(beast::tcp_stream stream, beast::http::request<beast::http::string_body> request,
                   std::function<void(const std::shared_ptr<WebSocket>&)> greet) {
    std::make_shared<WebSocketLine>(std::move(stream))->Accept(std::move(request), std::move(greet));
}

}  // namespace Backend
