#pragma once

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <functional>
#include <map>
#include <memory>
#include <string>

namespace Backend {

// Accepts connections on a port. Clients that haven't logged in yet are called strangers. An IP address can have only a
// limited number of strangers at a time, so that nobody can use up all connections. All IPv6 addresses in the same /64
// network count as one.
class Door {
public:
    // Counts one connection towards the limit for strangers. Release this pointer when the client logs in or
    // disconnects.
    using Stranger = std::shared_ptr<void>;
    using OnConnected = std::function<void(boost::asio::ip::tcp::socket, Stranger)>;

    // Throws a boost::system::system_error that names the port if it's taken.
    Door(boost::asio::io_context& io, const std::string& address, uint16_t port, OnConnected onConnected);

    uint16_t Port() const { return acceptor.local_endpoint().port(); }
    // Counts another connection from this address whose client hasn't logged in yet. Returns null if the address has
    // already reached the limit for such connections.
    Stranger Register(const std::string& address);

private:
    void Accept();

    boost::asio::ip::tcp::acceptor acceptor;
    boost::asio::steady_timer pause;
    const OnConnected onConnected;
    const std::shared_ptr<std::map<std::string, int32_t>> strangers =
        std::make_shared<std::map<std::string, int32_t>>();
};

}  // namespace Backend
