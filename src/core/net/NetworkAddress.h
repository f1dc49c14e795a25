#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct sockaddr;

namespace Marrowvale {

// An IP address and a port.
class NetworkAddress {
public:
    NetworkAddress() = default;
    NetworkAddress(const sockaddr* address, size_t size);

    // Parses an IP address. Returns nothing if the host is a name.
    static std::optional<NetworkAddress> Parse(const std::string& host, uint16_t port);
    // Returns all addresses of a host, or only those of one address family. The list is empty if there are none. Blocks
    // until the name server answers or the system gives up, and can't be interrupted.
    static std::vector<NetworkAddress> Resolve(const std::string& host, uint16_t port, int family = 0);

    const sockaddr* Get() const { return reinterpret_cast<const sockaddr*>(bytes.data()); }
    uint32_t Size() const { return size; }
    int Family() const;
    // Returns true if two addresses probably belong to the same user, because they have the same IPv4 address or are in
    // the same IPv6 /64 network. Ignores the ports.
    bool IsProbablySameUserAs(const NetworkAddress& other) const;
    std::string Text() const;  // such as "127.0.0.1:3000" or "[::1]:3000"

    // If this address belongs to the sender of a datagram: the address of this machine that received the datagram.
    // Replies must come from there, otherwise they are dropped on the way. IPv4 addresses are mapped to IPv6. All zeros
    // if unknown.
    std::array<uint8_t, 16> receiver{};

    friend bool operator==(const NetworkAddress&, const NetworkAddress&) = default;

private:
    alignas(8) std::array<uint8_t, 28> bytes{};  // large enough for IPv4 and IPv6
    uint32_t size = 0;
};

}  // namespace Marrowvale
