#pragma once

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <functional>
#include <map>
#include <memory>
#include <string>

namespace Backend {

// Takes connections at a port: of each address no more than some strangers at a time, so that nobody can
// close the door to all others.
class Door {
public:
    // Counts its connection as a stranger's for as long as it lives.
    using Stranger = std::shared_ptr<void>;
    using OnConnected = std::function<void(boost::asio::ip::tcp::socket, Stranger)>;

    // Throws a boost::system::system_error that names the port when that is taken.
    Door(boost::asio::io_context& io, const std::string& address, uint16_t port, OnConnected onConnected);

    uint16_t Port() const { return acceptor.local_endpoint().port(); }
    // Nothing when there are enough at this address.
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
