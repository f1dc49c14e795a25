#pragma once

#include <array>
#include <atomic>
#include <boost/asio.hpp>
#include <boost/asio/awaitable.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <memory>
#include <string>
#include <thread>

// Forwards connections to a server on this machine, and simulates that the server's machine crashes.
class CrashingLine {
public:
    // `server` is an address with a port, such as "http://127.0.0.1:4222".
    explicit CrashingLine(const std::string& server)
        : server(static_cast<uint16_t>(std::stoi(server.substr(server.rfind(':') + 1)))) {
        co_spawn(io, Accept(), boost::asio::detached);
        thread = std::thread([this] { io.run(); });
    }
    CrashingLine(const CrashingLine&) = delete;
    ~CrashingLine() {
        io.stop();
        thread.join();
    }

    std::string Url() const { return "http://127.0.0.1:" + std::to_string(acceptor.local_endpoint().port()); }
    // From now on, nothing arrives through the existing connections, although they stay open. New ones are refused.
    void Crash() {
        isDown = true;
        ++crashes;
    }
    // Accepts connections again. Those from before the crash stay silent.
    void Recover() { isDown = false; }

private:
    using Socket = boost::asio::ip::tcp::socket;
    using Work = boost::asio::awaitable<void>;
    static constexpr auto& Wait = boost::asio::use_awaitable;
    static inline const boost::asio::ip::address Home = boost::asio::ip::address_v4::loopback();
    struct Connection {
        Socket client, server;
        int crashes;  // the number of crashes before this connection
    };

    Work Accept() {
        while (true) {
            Socket client = co_await acceptor.async_accept(Wait);
            const int crashesBefore = crashes;  // read this first, because the next crash may happen at any moment
            if (isDown) continue;
            const auto connection = std::make_shared<Connection>(std::move(client), Socket(io), crashesBefore);
            co_await connection->server.async_connect({Home, server}, Wait);
            co_spawn(io, Carry(connection, connection->client, connection->server), boost::asio::detached);
            co_spawn(io, Carry(connection, connection->server, connection->client), boost::asio::detached);
        }
    }
    Work Carry(std::shared_ptr<Connection> connection, Socket& from, Socket& to) {
        std::array<char, 4096> bytes;
        while (true) {
            const size_t size = co_await from.async_read_some(boost::asio::buffer(bytes), Wait);
            if (connection->crashes == crashes)
                co_await boost::asio::async_write(to, boost::asio::buffer(bytes, size), Wait);
        }
    }

    const uint16_t server;
    std::atomic<int> crashes = 0;
    std::atomic<bool> isDown = false;
    boost::asio::io_context io;
    boost::asio::ip::tcp::acceptor acceptor{io, {Home, 0}};
    std::thread thread;
};
