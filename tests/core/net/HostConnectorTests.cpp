#include "core/net/HostConnector.h"

#include <gtest/gtest.h>

#include <boost/asio/io_context.hpp>

#include "tests/core/NameServer.h"

namespace Marrowvale {
namespace {

using boost::asio::ip::tcp;
using Error = HostConnector::Error;

// An address that neither accepts nor refuses connections, as if no machine were using it.
class SilentAddress {
public:
    explicit SilentAddress(const char* address) : acceptor(io, {boost::asio::ip::make_address(address), 0}) {
        acceptor.listen(0);
        // Fill the queue of waiting connections. The system accepts one connection more than the backlog that was
        // passed to listen(), and then silently ignores all others.
        for (tcp::socket& visitor : visitors) visitor.async_connect(acceptor.local_endpoint(), [](const Error&) {});
    }
    uint16_t Port() const { return acceptor.local_endpoint().port(); }

private:
    boost::asio::io_context io;
    tcp::acceptor acceptor;
    tcp::socket visitors[3] = {tcp::socket(io), tcp::socket(io), tcp::socket(io)};
};

TEST(HostConnectorTest, ConnectsToTheAddressThatResponds) {
    const SilentAddress silent("127.0.0.2");
    boost::asio::io_context io;
    tcp::acceptor acceptor(io, {boost::asio::ip::make_address("127.0.0.4"), silent.Port()});
    // 127.0.0.2 is silent, nothing listens at 127.0.0.3, and only 127.0.0.4 accepts connections.
    NameServer::hosts["many.test"] = {"127.0.0.2", "127.0.0.3", "127.0.0.4"};
    NameServer::hosts["empty.test"] = {"127.0.0.3"};

    const auto connect = [&](const char* host) {
        HostConnector connector(io.get_executor());
        std::string result = "nothing";
        connector.Connect(host, silent.Port(), [&](const Error& error, tcp::socket socket) {
            result = error ? error.message() : socket.remote_endpoint().address().to_string();
            io.stop();
        });
        io.restart();
        io.run_for(std::chrono::minutes(1));
        return result;
    };
    EXPECT_EQ(connect("many.test"), "127.0.0.4");
    EXPECT_EQ(connect("127.0.0.4"), "127.0.0.4");
    EXPECT_EQ(connect("empty.test"), "Connection refused");
    EXPECT_EQ(connect("host.invalid"), "Host not found (authoritative)");
}

TEST(HostConnectorTest, CanBeDestroyedDuringADnsLookup) {
    NameServer::isSilent = true;
    {
        boost::asio::io_context io;
        HostConnector connector(io.get_executor());
        connector.Connect(NameServer::SilentHost, 1,
                          [](const auto&...) { ADD_FAILURE() << "the lookup can't have finished"; });
        while (NameServer::waiting == 0) io.run_for(std::chrono::milliseconds(1));
    }
    EXPECT_EQ(NameServer::waiting, 1);
    NameServer::isSilent = false;
    while (NameServer::waiting != 0) std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

}  // namespace
}  // namespace Marrowvale
