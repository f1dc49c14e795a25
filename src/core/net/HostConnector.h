#pragma once

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <functional>
#include <optional>
#include <vector>

#include "core/net/HostLookup.h"

namespace Marrowvale {

// Connects to a host through the first of its addresses that answers. Tries several addresses in parallel, because a
// host often has some that this network can't reach.
class HostConnector {
public:
    using Error = boost::system::error_code;
    using Socket = boost::asio::ip::tcp::socket;
    // The callback may destroy the connector.
    using Callback = std::function<void(const Error&, Socket)>;

    // Connecting makes progress only while the executor's io_context is running.
    explicit HostConnector(const boost::asio::any_io_executor& executor) : executor(executor), timer(executor) {}

    // Call this at most once. If the connector is destroyed before it has finished, the callback never runs.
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
    std::vector<Socket> attempts;  // one for each address tried so far
    size_t failures = 0;
    const std::shared_ptr<char> life = std::make_shared<char>();
};

}  // namespace Marrowvale
