#include "backend/connector/ProxyLine.h"

#include <boost/asio/read.hpp>
#include <sstream>

#include "backend/connector/Allowance.h"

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
    return NetworkOf(address.to_string());
}

}  // namespace Backend
