#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct sockaddr;

namespace Marrowvale {

// A machine and one of its ports, as numbers.
class NetworkAddress {
public:
    NetworkAddress() = default;
    NetworkAddress(const sockaddr* address, size_t size);

    // Of a host that is written as numbers.
    static std::optional<NetworkAddress> Parse(const std::string& host, uint16_t port);
    // All addresses of a host, or those of a family; none when it has none. Nothing can hurry a silent name server.
    static std::vector<NetworkAddress> Resolve(const std::string& host, uint16_t port, int family = 0);

    const sockaddr* Get() const { return reinterpret_cast<const sockaddr*>(bytes.data()); }
    uint32_t Size() const { return size; }
    int Family() const;
    // Whoever has one of these has the other too: the same machine, or the same network of the newer kind.
    bool IsNeighbourOf(const NetworkAddress& other) const;
    std::string Text() const;  // "127.0.0.1:3000"

    friend bool operator==(const NetworkAddress&, const NetworkAddress&) = default;

private:
    alignas(8) std::array<uint8_t, 28> bytes{};  // holds an address of either kind
    uint32_t size = 0;
};

}  // namespace Marrowvale
