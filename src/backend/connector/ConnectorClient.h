#pragma once

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/json/object.hpp>
#include <string>

namespace Backend {

// The client's end of a connection to the connector on this machine, for programs that can wait for what they read.
class ConnectorClient {
public:
    // Throws a boost::system::system_error when nobody listens, as do the others once the connection is gone.
    explicit ConnectorClient(uint16_t port);

    // The body of the reply.
    boost::json::object Request(const std::string& route, const boost::json::object& body = {});
    void Send(const std::string& line);
    // The next message, whatever it is.
    boost::json::object Read();

private:
    boost::asio::io_context io;
    boost::asio::ip::tcp::socket socket{io};
    std::string received;
    int lastId = 0;
};

}  // namespace Backend
