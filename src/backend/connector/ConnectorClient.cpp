#include "backend/connector/ConnectorClient.h"

#include <boost/asio/buffer.hpp>
#include <boost/asio/read_until.hpp>
#include <boost/asio/write.hpp>

#include "core/util/SimpleJson.h"
#include "platform/data/JsonText.h"

namespace Backend {

using boost::json::object;

ConnectorClient::ConnectorClient(uint16_t port) { socket.connect({boost::asio::ip::address_v4::loopback(), port}); }

object ConnectorClient::Request(const std::string& route, const object& body) {
    Send(Platform::Json::Write(object{{"id", ++lastId}, {"route", route}, {"body", body}}));
    return Utils::Get<object>(Read(), "body");
}

void ConnectorClient::Send(const std::string& line) { boost::asio::write(socket, boost::asio::buffer(line + "\n")); }

object ConnectorClient::Read() {
    const size_t end = boost::asio::read_until(socket, boost::asio::dynamic_buffer(received), '\n');
    const boost::json::value message = Platform::Json::Parse(std::string_view(received).substr(0, end));
    received.erase(0, end);
    return message.as_object();
}

}  // namespace Backend
