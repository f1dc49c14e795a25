#pragma once

#include <boost/asio/ip/tcp.hpp>
#include <optional>
#include <string>

namespace Backend {

// A proxy tells in a line before all else whose connection it brings, as the PROXY protocol's first version has it.
// Takes this line from what has come, and tells the address; without one it takes nothing.
std::optional<std::string> TakeProxyLine(boost::asio::ip::tcp::socket& socket);

}  // namespace Backend
