#include "core/net/NetworkAddress.h"

#include <netdb.h>
#include <netinet/in.h>

#include <algorithm>
#include <cstring>

namespace Marrowvale {

static_assert(sizeof(sockaddr_in6) <= 28);

namespace {

std::vector<NetworkAddress> Ask(const std::string& host, uint16_t port, int flags, int family = AF_UNSPEC) {
    addrinfo hints{};
    hints.ai_family = family;
    hints.ai_socktype = SOCK_DGRAM;  // prevents listing each address several times
    hints.ai_flags = AI_NUMERICSERV | flags;
    addrinfo* found = nullptr;
    std::vector<NetworkAddress> addresses;
    if (getaddrinfo(host.c_str(), std::to_string(port).c_str(), &hints, &found) != 0) return addresses;
    for (const addrinfo* next = found; next; next = next->ai_next) {
        addresses.emplace_back(next->ai_addr, next->ai_addrlen);
    }
    freeaddrinfo(found);
    return addresses;
}

}  // namespace

NetworkAddress::NetworkAddress(const sockaddr* address, size_t addressSize)
    : size(static_cast<uint32_t>(std::min(addressSize, bytes.size()))) {
    std::memcpy(bytes.data(), address, size);
}

std::optional<NetworkAddress> NetworkAddress::Parse(const std::string& host, uint16_t port) {
    const auto found = Ask(host, port, AI_NUMERICHOST);
    return found.empty() ? std::nullopt : std::optional(found.front());
}

std::vector<NetworkAddress> NetworkAddress::Resolve(const std::string& host, uint16_t port, int family) {
    // If the caller accepts both IPv4 and IPv6, leave out the addresses of a family that this machine doesn't use.
    return Ask(host, port, family == AF_UNSPEC ? AI_ADDRCONFIG : 0, family);
}

int NetworkAddress::Family() const { return Get()->sa_family; }

bool NetworkAddress::IsProbablySameUserAs(const NetworkAddress& other) const {
    if (Family() != other.Family()) return false;
    if (Family() != AF_INET6) {
        const auto host = [](const NetworkAddress& address) {
            return reinterpret_cast<const sockaddr_in*>(address.Get())->sin_addr.s_addr;
        };
        return host(*this) == host(other);
    }
    const auto host = [](const NetworkAddress& address) -> const in6_addr& {
        return reinterpret_cast<const sockaddr_in6*>(address.Get())->sin6_addr;
    };
    return std::memcmp(&host(*this), &host(other), IN6_IS_ADDR_V4MAPPED(&host(*this)) ? 16 : 8) == 0;
}

std::string NetworkAddress::Text() const {
    char host[NI_MAXHOST];
    char port[NI_MAXSERV];
    if (getnameinfo(Get(), size, host, sizeof host, port, sizeof port, NI_NUMERICHOST | NI_NUMERICSERV) != 0) {
        return "?";
    }
    return (Family() == AF_INET6 ? "[" + std::string(host) + "]" : host) + ":" + port;
}

}  // namespace Marrowvale
