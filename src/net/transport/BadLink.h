#pragma once

#include <map>
#include <optional>
#include <span>
#include <vector>

#include "core/net/NetworkAddress.h"
#include "net/transport/LinkConditions.h"
#include "platform/random/SeededRandom.h"

namespace Net {

using Marrowvale::NetworkAddress;

// Holds datagrams back, loses and doubles them as the conditions say. One direction of a socket.
class BadLink {
public:
    struct Datagram {
        NetworkAddress peer;
        std::vector<uint8_t> bytes;
    };

    explicit BadLink(const LinkConditions& conditions) : conditions(conditions), random(conditions.seed) {}

    void Enter(const NetworkAddress& peer, std::span<const uint8_t> bytes, double now);
    // The next whose time has come.
    std::optional<Datagram> Leave(double now);

private:
    bool Happens(double share) { return random.NextDouble() < share; }

    const LinkConditions conditions;
    Platform::SeededRandom random;
    std::multimap<double, Datagram> underWay;  // by the moment of their arrival
    double latest = 0.0;
};

}  // namespace Net
