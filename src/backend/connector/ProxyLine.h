#pragma once

#include <boost/asio/ip/tcp.hpp>
#include <optional>
#include <string>

namespace Backend {

// Reads the line in which a proxy announces the client's address. Returns this address, or its /64 network if it's an
// IPv6 address. The proxy sends the line first, as version 1 of the PROXY protocol requires. If there is no such line,
// returns nullopt and leaves the data unread.
std::optional<std::string> TakeProxyLine(boost::asio::ip::tcp::socket& socket);

}  // namespace Backend
