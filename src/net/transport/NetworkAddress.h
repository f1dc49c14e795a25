#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

struct sockaddr;

namespace Net {

// Where datagrams go to and come from.
class NetworkAddress {
public:
    NetworkAddress() = default;
    NetworkAddress(const sockaddr* address, size_t size);

    // All addresses of a host; none when it has none. A name may take the resolver seconds, a number none at all.
    static std::vector<NetworkAddress> Resolve(const std::string& host, uint16_t port, bool numbersOnly = false);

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

}  // namespace Net
