#pragma once

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <functional>
#include <optional>
#include <vector>

#include "core/net/HostLookup.h"

namespace Marrowvale {

// Connects to a host that can have several addresses, and uses the first address that answers. Tries the addresses in
// parallel, because some of them often can't be reached from this network.
class HostConnector {
public:
    using Error = boost::system::error_code;
    using Socket = boost::asio::ip::tcp::socket;
    // Receives the socket or an error. May destroy the connector.
    using Callback = std::function<void(const Error&, Socket)>;

    // The executor's io_context must run while the connector is connecting.
    explicit HostConnector(const boost::asio::any_io_executor& executor) : executor(executor), timer(executor) {}

    // Call this only once. The callback isn't called if the connector is destroyed first.
    void Connect(const std::string& host, uint16_t port, Callback callback);

private:
    void AwaitLookup();
    void TryNext();
    void OnAnswer(size_t attempt, const Error& error);
    void Finish(const Error& error, Socket socket);

    const boost::asio::any_io_executor executor;
    boost::asio::steady_timer timer;
    Callback callback;
    std::optional<HostLookup> lookup;
    std::vector<Socket> attempts;  // a socket for each address that was tried
    size_t failures = 0;
    const std::shared_ptr<char> life = std::make_shared<char>();
};

}  // namespace Marrowvale
