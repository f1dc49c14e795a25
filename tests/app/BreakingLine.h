#pragma once

#include <boost/asio.hpp>
#include <boost/asio/awaitable.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <optional>

#include "core/net/pitaya/Packet.h"

namespace App {

// A proxy between a simulated phone and the back-end. Breaks the connection once, so that either a chosen request or
// the response to it is lost.
class BreakingLine {
public:
    enum class Loss { Request, Answer };

    // `request` is the number of the request at which the connection breaks, starting at 1. The count continues after a
    // reconnect.
    BreakingLine(boost::asio::io_context& io, uint16_t backend, int request, Loss loss)
        : io(io), acceptor(io, {Home, 0}), backend(backend), request(request), loss(loss) {
        co_spawn(io, Accept(), boost::asio::detached);
    }

    uint16_t Port() const { return acceptor.local_endpoint().port(); }
    bool HasBroken() const { return hasBroken; }

private:
    using Socket = boost::asio::ip::tcp::socket;
    using Work = boost::asio::awaitable<void>;
    static constexpr auto& Wait = boost::asio::use_awaitable;
    static inline const boost::asio::ip::address Home = boost::asio::ip::address_v4::loopback();

    struct Connection {
        Socket phone, backend;
        void Close() {
            boost::system::error_code ignored;
            phone.close(ignored);
            backend.close(ignored);
        }
    };

    Work Accept() {
        while (true) {
            const auto connection = std::make_shared<Connection>(co_await acceptor.async_accept(Wait), Socket(io));
            co_await connection->backend.async_connect({Home, backend}, Wait);
            co_spawn(io, Carry(connection, true), boost::asio::detached);
            co_spawn(io, Carry(connection, false), boost::asio::detached);
        }
    }
    Work Carry(std::shared_ptr<Connection> connection, bool areRequests) {
        Socket& from = areRequests ? connection->phone : connection->backend;
        Socket& to = areRequests ? connection->backend : connection->phone;
        std::string received;
        try {
            while (true) {
                std::string_view rest = received;
                const auto packet = Pitaya::TakePacket(rest);
                if (!packet) {
                    co_await boost::asio::async_read(from, boost::asio::dynamic_buffer(received),
                                                     boost::asio::transfer_at_least(1), Wait);
                    continue;
                }
                if (packet->kind == Pitaya::PacketKind::Data && BreaksAt(packet->body, areRequests)) break;
                const size_t size = received.size() - rest.size();
                co_await boost::asio::async_write(to, boost::asio::buffer(received, size), Wait);
                received.erase(0, size);
            }
        } catch (const boost::system::system_error&) {  // the phone or the back-end has closed the connection
        }
        connection->Close();
    }
    bool BreaksAt(std::string_view message, bool isRequest) {
        if (isRequest && ++count == request) {
            if (loss == Loss::Request) return hasBroken = true;
            lost = IdOf(message);
        }
        if (isRequest || !lost || IdOf(message) != lost) return false;
        lost.reset();
        return hasBroken = true;
    }
    // Returns the bytes of the message id, which is the same in a request and its answer. Returns an empty string for a
    // push message, because it has no id.
    static std::string IdOf(std::string_view message) {
        const bool isPush = (message[0] & 0x0E) == 0x06;
        size_t end = 1;
        while (message[end] & 0x80) ++end;
        return isPush ? "" : std::string(message.substr(1, end));
    }

    boost::asio::io_context& io;
    boost::asio::ip::tcp::acceptor acceptor;
    const uint16_t backend;
    const int request;
    const Loss loss;
    int count = 0;
    std::optional<std::string> lost;
    std::atomic<bool> hasBroken = false;
};

}  // namespace App
