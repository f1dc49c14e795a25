#include "backend/connector/ProxyLine.h"

#include <boost/asio/ip/network_v6.hpp>
#include <boost/asio/read.hpp>
#include <sstream>

namespace Backend {

using boost::asio::ip::tcp;

std::optional<std::string> TakeProxyLine(tcp::socket& socket) {
    constexpr size_t Longest = 107;
    std::string line(Longest, '\0');
    boost::system::error_code error;
    line.resize(socket.receive(boost::asio::buffer(line), tcp::socket::message_peek, error));
    const size_t end = line.find("\r\n");
    if (end == line.npos) return std::nullopt;
    std::string protocol, family, caller;  // the proxy's address and the ports follow, but aren't needed
    std::istringstream(line) >> protocol >> family >> caller;
    const auto address = boost::asio::ip::make_address(caller, error);
    if (protocol != "PROXY" || error) return std::nullopt;
    boost::asio::read(socket, boost::asio::buffer(line, end + 2), error);
    // An IPv6 user has many addresses in the same /64 network, so the limits must apply to the network.
    // Some proxies write IPv4 addresses as IPv6, and all of those would be in one network.
    if (address.is_v6() && !address.to_v6().is_v4_mapped())
        return boost::asio::ip::make_network_v6(address.to_v6(), 64).canonical().to_string();
    return address.to_string();
}

}  // namespace Backend
