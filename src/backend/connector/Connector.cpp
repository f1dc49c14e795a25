#include "backend/connector/Connector.h"

#include <boost/asio/buffer.hpp>
#include <boost/asio/read_until.hpp>
#include <boost/asio/write.hpp>
#include <boost/json.hpp>
#include <deque>

#include "core/logging/Logger.h"
#include "core/util/SimpleJson.h"
#include "platform/data/JsonText.h"

namespace Backend {

using boost::asio::ip::tcp;
using boost::json::object;
using Error = boost::system::error_code;

namespace {

constexpr size_t LongestLine = 64 * 1024;
constexpr size_t MostWaitingLines = 1000;  // for a client that does not read

class LineSession final : public Session, public std::enable_shared_from_this<LineSession> {
public:
    LineSession(tcp::socket socket, std::shared_ptr<const Connector::Handlers> handlers)
        : socket(std::move(socket)), handlers(std::move(handlers)) {}

    void Read() {
        boost::asio::async_read_until(socket, boost::asio::dynamic_buffer(received, LongestLine), '\n',
                                      [self = shared_from_this()](const Error& error, size_t size) {
                                          if (error) return self->Leave();
                                          const std::string line = self->received.substr(0, size);
                                          self->received.erase(0, size);
                                          if (!self->Take(line)) return self->Leave();
                                          self->Read();
                                      });
    }

    void Push(const std::string& route, const object& body) override { Send({{"route", route}, {"body", body}}); }

private:
    void Leave() {
        Error ignored;
        socket.close(ignored);
        handlers->disconnected(*this);
    }

    // False for a client that does not speak properly.
    bool Take(const std::string& line) {
        try {
            const boost::json::value request = Platform::Json::Parse(line);
            const auto& message = Utils::Detail::Convert<object>(request);
            const auto& route = Utils::Get<std::string>(message, "route");
            object reply = {{"id", Utils::Get<int64_t>(message, "id")}};
            reply["body"] = handlers->request(shared_from_this(), route, Utils::Get<object>(message, "body"));
            Send(reply);
            return true;
        } catch (const Platform::DataError& error) {
            Logger::LogWarning(error, "A client is disconnected who sends nonsense");
            return false;
        }
    }

    void Send(const object& message) {
        if (lines.size() == MostWaitingLines) {
            Error ignored;
            socket.close(ignored);  // ends the reading too
            return;
        }
        lines.push_back(Platform::Json::Write(message) + '\n');
        if (lines.size() == 1) Write();
    }

    void Write() {
        boost::asio::async_write(socket, boost::asio::buffer(lines.front()),
                                 [self = shared_from_this()](const Error& error, size_t) {
                                     if (error) return;
                                     self->lines.pop_front();
                                     if (!self->lines.empty()) self->Write();
                                 });
    }

    tcp::socket socket;
    const std::shared_ptr<const Connector::Handlers> handlers;
    std::string received;
    std::deque<std::string> lines;  // the first is on its way
};

}  // namespace

Connector::Connector(boost::asio::io_context& io, const std::string& address, uint16_t port, Handlers handlers)
    : acceptor(io, {boost::asio::ip::make_address(address), port}),
      handlers(std::make_shared<const Handlers>(std::move(handlers))) {
    Accept();
}

void Connector::Accept() {
    acceptor.async_accept([this](const Error& error, tcp::socket socket) {
        if (error == boost::asio::error::operation_aborted) return;
        if (!error) std::make_shared<LineSession>(std::move(socket), handlers)->Read();
        Accept();
    });
}

}  // namespace Backend
