#pragma once

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl/stream.hpp>
#include <boost/asio/steady_timer.hpp>
#include <deque>
#include <limits>
#include <memory>
#include <variant>

#include "core/net/pitaya/Packet.h"

namespace Pitaya {

// One side of a connection that carries packets, over TLS or without. It ends by itself when the other side leaves,
// falls silent or sends nonsense.
class PacketLine : public std::enable_shared_from_this<PacketLine> {
public:
    virtual ~PacketLine() = default;

    void Send(std::string packet);
    // Sends what waits, and nothing after it.
    void Finish();
    // At once, and nobody is told.
    void Close();
    // So far, with what is still a part of a packet.
    uint64_t ReceivedBytes() const { return receivedBytes; }

protected:
    using Plain = boost::asio::ip::tcp::socket;
    using Secure = boost::asio::ssl::stream<Plain>;
    using Error = boost::system::error_code;
    struct Limits {
        size_t longestBody = LongestBody;
        // For a side that does not read: from the first on it is not listened to, at the second the line ends.
        size_t manyWaitingBytes = std::numeric_limits<size_t>::max();
        size_t mostWaitingBytes = std::numeric_limits<size_t>::max();
    };

    // With a context it speaks TLS, once that is agreed.
    PacketLine(Plain socket, boost::asio::ssl::context* tls, const Limits& limits);

    // Takes packets from now on.
    void Read();
    // Ends the line when nothing comes for two intervals.
    void ExpectLife(std::chrono::duration<double> interval);
    // Shows in each of them that this side lives.
    void ShowLife() { showsLife = true; }
    void End(const std::string& reason);
    // For who takes a packet: the next one has to wait.
    void RestFor(std::chrono::steady_clock::duration time) { rest = time; }

    virtual void OnPacket(const Packet& packet) = 0;  // a DataError ends the line
    virtual void OnEnded(const std::string& reason) = 0;

    bool IsOpen() const { return !hasEnded; }
    Plain& Socket();
    Secure* Tls() { return std::get_if<Secure>(&stream); }

private:
    void Take();
    void Write();
    void Watch();
    void EndWriting();

    std::variant<Plain, Secure> stream;
    const Limits limits;
    boost::asio::steady_timer watch, resting;
    std::chrono::steady_clock::duration interval{}, rest{};
    std::string received;
    uint64_t receivedBytes = 0;
    std::deque<std::string> packets;  // the first is on its way
    size_t waitingBytes = 0;
    int silentIntervals = 0;
    bool showsLife = false;
    bool isHeld = false;  // has too much to read to be listened to
    bool isFinishing = false;
    bool hasEnded = false;
};

}  // namespace Pitaya
