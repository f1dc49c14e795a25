#pragma once

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <functional>
#include <optional>
#include <vector>

#include "core/net/HostLookup.h"

namespace Marrowvale {

// Connects to a host by whichever of its addresses answers first. One that is silent holds nobody up: a host is often
// known by an address that this network does not reach.
class HostConnector {
public:
    using Error = boost::system::error_code;
    using Socket = boost::asio::ip::tcp::socket;
    // May end the connector.
    using Callback = std::function<void(const Error&, Socket)>;

    // Works while somebody runs the executor.
    explicit HostConnector(const boost::asio::any_io_executor& executor) : executor(executor), timer(executor) {}

    // Once. Nobody hears of it when the connector has gone.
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
    std::vector<Socket> attempts;  // one for each address that was tried
    size_t failures = 0;
    const std::shared_ptr<char> life = std::make_shared<char>();
};

}  // namespace Marrowvale
