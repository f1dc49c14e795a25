#pragma once

#include <array>
#include <optional>
#include <span>

#include "net/transport/BadLink.h"

namespace Net {

// A non-blocking UDP socket that can simulate a bad network.
class DatagramSocket {
public:
    struct Datagram {
        NetworkAddress peer;
        std::span<const uint8_t> bytes;  // valid until the next call
    };

    // The next two functions throw std::system_error if they can't create the socket.
    static DatagramSocket Listening(const std::string& address, uint16_t port, const LinkConditions& conditions);
    // Creates a socket that exchanges datagrams only with `peer`.
    static DatagramSocket ConnectedTo(const NetworkAddress& peer, const LinkConditions& conditions);
    // Creates a socket that sends each datagram through the device's current network, even after the device has
    // switched to another one.
    static DatagramSocket Roaming(int family, const LinkConditions& conditions) { return {family, conditions}; }

    DatagramSocket(DatagramSocket&& other) noexcept;
    DatagramSocket& operator=(DatagramSocket&&) = delete;
    ~DatagramSocket();

    uint16_t Port() const;
    void Send(const NetworkAddress& peer, std::span<const uint8_t> bytes, double now);
    // Sends the datagrams whose simulated delay is over.
    void Flush(double now);
    std::optional<Datagram> Receive(double now);
    // Returns true if the other machine has reported that no program is listening on the destination port.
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
