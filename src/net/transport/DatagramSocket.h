#pragma once

#include <array>
#include <optional>
#include <span>

#include "net/transport/BadLink.h"

namespace Net {

// A UDP socket that never blocks, behind a link as bad as its conditions say.
class DatagramSocket {
public:
    struct Datagram {
        NetworkAddress peer;
        std::span<const uint8_t> bytes;  // good until the next call
    };

    // All throw a std::system_error when the system has no such socket to give.
    static DatagramSocket Listening(const std::string& address, uint16_t port, const LinkConditions& conditions);
    // Talks with one peer alone.
    static DatagramSocket ConnectedTo(const NetworkAddress& peer, const LinkConditions& conditions);
    // Sends each datagram through the network that the device has by then.
    static DatagramSocket Roaming(int family, const LinkConditions& conditions) { return {family, conditions}; }

    DatagramSocket(DatagramSocket&& other) noexcept;
    DatagramSocket& operator=(DatagramSocket&&) = delete;
    ~DatagramSocket();

    uint16_t Port() const;
    void Send(const NetworkAddress& peer, std::span<const uint8_t> bytes, double now);
    // Lets out what the bad link has held back long enough.
    void Flush(double now);
    std::optional<Datagram> Receive(double now);
    // Whether the peer's machine has said that nobody listens there.
    bool IsRefused() const { return refused; }

private:
    DatagramSocket(int family, const LinkConditions& conditions);

    void SendNow(const NetworkAddress& peer, std::span<const uint8_t> bytes);
    std::optional<Datagram> ReceiveNow();

    int handle;
    bool isConnected = false;
    bool refused = false;
    std::optional<BadLink> outgoing, incoming;
    std::optional<BadLink::Datagram> late;
    std::array<uint8_t, 2048> buffer;
};

}  // namespace Net
