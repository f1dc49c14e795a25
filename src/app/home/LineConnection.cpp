#include "app/home/LineConnection.h"

#include <boost/asio/buffer.hpp>
#include <boost/asio/read_until.hpp>
#include <boost/asio/write.hpp>

#include "core/logging/Logger.h"
#include "core/util/SimpleJson.h"
#include "platform/data/JsonText.h"

namespace App {

using boost::json::object;
using Utils::Get;
using Utils::GetWithDefault;

void LineConnection::Connect() {
    socket.reset();
    io.restart();
    io.poll();  // ends what was under way
    io.restart();
    received.clear();
    lines.clear();
    replies.clear();
    socket.emplace(io);
    socket->connect({boost::asio::ip::make_address(address), port});
    isConnected = true;
    Read();
}

void LineConnection::Request(const std::string& route, object body, Reply reply) {
    const int64_t id = ++counter;
    replies[id] = std::move(reply);
    lines.push_back(Platform::Json::Write(object{{"id", id}, {"route", route}, {"body", std::move(body)}}) + '\n');
    if (lines.size() == 1 && isConnected) Write();
}

void LineConnection::Write() {
    boost::asio::async_write(*socket, boost::asio::buffer(lines.front()), [this](const auto& error, size_t) {
        if (error) return;  // the reading tells that it is over
        lines.pop_front();
        if (!lines.empty()) Write();
    });
}

void LineConnection::Read() {
    boost::asio::async_read_until(*socket, boost::asio::dynamic_buffer(received), '\n',
                                  [this](const boost::system::error_code& error, size_t size) {
                                      if (error) {
                                          isConnected = false;
                                          return;
                                      }
                                      arrived.push_back(received.substr(0, size));
                                      received.erase(0, size);
                                      Read();
                                  });
}

void LineConnection::Update() {
    io.poll();
    while (!arrived.empty()) {
        const std::string line = std::move(arrived.front());
        arrived.pop_front();
        try {
            Take(line);
        } catch (const Platform::DataError& error) {
            Logger::LogError(error, "What the back-end says cannot be understood");
        }
    }
}

void LineConnection::Take(const std::string& line) {
    const boost::json::value parsed = Platform::Json::Parse(line);
    const auto& message = Utils::Convert<object>(parsed);
    const auto& body = Get<object>(message, "body");
    if (const auto* id = message.if_contains("id")) {
        const auto found = replies.extract(Utils::Convert<int64_t>(*id));
        if (!found || !found.mapped()) return;
        const auto* payload = body.if_contains("payload");
        found.mapped()(Get<std::string>(body, "code"), GetWithDefault(body, "msg", ""),
                       payload && payload->is_object() ? payload->get_object() : object());
    } else if (const auto push = pushes.find(Get<std::string>(message, "route")); push != pushes.end() && push->second) {
        const Push callback = push->second;  // may be replaced by what it calls
        callback(body);
    }
}

}  // namespace App
