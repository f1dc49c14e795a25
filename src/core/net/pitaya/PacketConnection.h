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

// One end of a network connection that carries packets, with or without TLS. Closes the connection if the peer
// disconnects, stays silent for too long or sends invalid data.
class PacketConnection : public std::enable_shared_from_this<PacketConnection> {
public:
    virtual ~PacketConnection() = default;

    void Send(std::string packet);
    // Closes the connection once all queued packets have been sent. Later calls of Send are ignored.
    void Finish();
    // Closes the connection immediately, without calling OnEnded.
    void Close();
    // Returns the number of bytes received so far, including those of an incomplete packet.
    uint64_t ReceivedBytes() const { return receivedBytes; }

protected:
    using Plain = boost::asio::ip::tcp::socket;
    using Secure = boost::asio::ssl::stream<Plain>;
    using Error = boost::system::error_code;
    struct Limits {
        size_t longestBody = LongestBody;
        // Limits for the number of unsent bytes, in case the peer doesn't read them. Above the first limit, no more
        // packets are accepted from the peer. Above the second one, the connection is closed.
        size_t pauseAboveUnsentBytes = std::numeric_limits<size_t>::max();
        size_t closeAboveUnsentBytes = std::numeric_limits<size_t>::max();
    };

    // Uses TLS if `tls` isn't null. The subclass must then complete the TLS handshake before it calls Read.
    PacketConnection(Plain socket, boost::asio::ssl::context* tls, const Limits& limits);

    // Starts to receive packets.
    void Read();
    // From now on, closes the connection if nothing arrives for two whole intervals.
    void CloseWhenSilent(std::chrono::duration<double> interval);
    // Sends a heartbeat in each interval of CloseWhenSilent, so that the peer knows that this end is still there.
    void SendHeartbeats() { sendsHeartbeats = true; }
    void End(const std::string& reason);
    // Delays the handling of the next packet. Call this in OnPacket to slow down a peer that causes too much work.
    void DelayNextPacket(std::chrono::steady_clock::duration time) { rest = time; }

    virtual void OnPacket(const Packet& packet) = 0;  // can throw a DataError to close the connection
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
    std::deque<std::string> packets;  // the first packet is being sent
    size_t waitingBytes = 0;
    int silentIntervals = 0;
    bool sendsHeartbeats = false;
    bool isHeld = false;  // true while no packets are accepted because too many bytes are unsent
    bool isFinishing = false;
    bool hasEnded = false;
};

}  // namespace Pitaya
