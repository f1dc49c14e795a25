#include "backend/connector/Connector.h"

#include <boost/asio/buffer.hpp>
#include <boost/asio/read_until.hpp>
#include <boost/asio/write.hpp>
#include <boost/json.hpp>
#include <deque>
#include <utility>

#include "core/logging/Logger.h"
#include "core/util/SimpleJson.h"
#include "platform/data/JsonText.h"

namespace Backend {

using boost::asio::ip::tcp;
using boost::json::object;
using Error = boost::system::error_code;
using std::chrono::seconds;

namespace {

constexpr size_t LongestLine = 64 * 1024;
// For a client that does not read: from the first on he is not listened to, at the second he is disconnected.
constexpr size_t ManyWaitingBytes = 256 * 1024;
constexpr size_t MostWaitingBytes = 8 * 1024 * 1024;
// Players' clients ask for a sign of life every few seconds, but for those in the background.
constexpr seconds StrangersSilence{20};
constexpr seconds PlayersSilence{600};

class LineSession final : public Session, public std::enable_shared_from_this<LineSession> {
public:
    LineSession(tcp::socket socket, Door::Stranger stranger, std::shared_ptr<const Connector::Handlers> handlers)
        : silence(socket.get_executor()),
          socket(std::move(socket)),
          stranger(std::move(stranger)),
          handlers(std::move(handlers)) {
        Error gone;
        address = this->socket.remote_endpoint(gone).address().to_string();
    }

    void Read() {
        if (hasLeft) return;
        isReading = true;
        silence.expires_after(stranger ? StrangersSilence : PlayersSilence);
        silence.async_wait([self = shared_from_this()](const Error& error) {
            if (!error) self->Close();
        });
        boost::asio::async_read_until(socket, boost::asio::dynamic_buffer(received, LongestLine), '\n',
                                      [self = shared_from_this()](const Error& error, size_t size) {
                                          self->isReading = false;
                                          if (error) return self->Leave();
                                          const std::string line = self->received.substr(0, size);
                                          self->received.erase(0, size);
                                          if (!self->Take(line)) return self->Leave();
                                          if (self->waitingBytes < ManyWaitingBytes) self->Read();
                                      });
    }

    void Push(const std::string& route, const object& body) override {
        Send(Platform::Json::Write(object{{"route", route}, {"body", body}}));
    }
    void Welcome() override { stranger.reset(); }

private:
    void Close() {
        Error ignored;
        socket.close(ignored);  // ends the reading too
    }

    void Leave() {
        if (std::exchange(hasLeft, true)) return;
        Close();
        silence.cancel();
        handlers->disconnected(*this);
    }

    // False for a client that does not speak properly.
    bool Take(const std::string& line) {
        try {
            const boost::json::value request = Platform::Json::Parse(line);
            const auto& message = Utils::Convert<object>(request);
            const auto& route = Utils::Get<std::string>(message, "route");
            const auto id = Utils::Get<int64_t>(message, "id");
            Send("{\"id\":" + std::to_string(id) + ",\"body\":" +
                 handlers->request(shared_from_this(), route, Utils::Get<object>(message, "body")) + "}");
            return true;
        } catch (const Platform::DataError& error) {
            Logger::LogWarning(error, "A client is disconnected who sends nonsense");
            return false;
        }
    }

    void Send(std::string message) {
        if (waitingBytes > MostWaitingBytes) return Close();
        lines.push_back(std::move(message) + '\n');
        waitingBytes += lines.back().size();
        if (lines.size() == 1) Write();
    }

    void Write() {
        boost::asio::async_write(socket, boost::asio::buffer(lines.front()),
                                 [self = shared_from_this()](const Error& error, size_t) {
                                     if (error) return self->Leave();
                                     self->waitingBytes -= self->lines.front().size();
                                     self->lines.pop_front();
                                     if (!self->lines.empty()) self->Write();
                                     if (!self->isReading && self->waitingBytes < ManyWaitingBytes) self->Read();
                                 });
    }

    boost::asio::steady_timer silence;
    tcp::socket socket;
    Door::Stranger stranger;  // until he has logged in
    const std::shared_ptr<const Connector::Handlers> handlers;
    std::string received;
    std::deque<std::string> lines;  // the first is on its way
    size_t waitingBytes = 0;
    bool isReading = false;
    bool hasLeft = false;
};

}  // namespace

Connector::Connector(boost::asio::io_context& io, const std::string& address, uint16_t port, Handlers handlers)
    : door(io, address, port,
           [handlers = std::make_shared<const Handlers>(std::move(handlers))](tcp::socket socket,
                                                                              Door::Stranger stranger) {
               std::make_shared<LineSession>(std::move(socket), std::move(stranger), handlers)->Read();
           }) {}

}  // namespace Backend
