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

// Simulates a bad network for the datagrams that a socket sends, or for those that it receives. Delays, drops,
// duplicates and reorders them.
class BadLink {
public:
    struct Datagram {
        NetworkAddress peer;
        std::vector<uint8_t> bytes;
    };

    explicit BadLink(const LinkConditions& conditions) : conditions(conditions), random(conditions.seed) {}

    void Enter(const NetworkAddress& peer, std::span<const uint8_t> bytes, double now);
    // Returns the next datagram whose delay is over, if there is one.
    std::optional<Datagram> Leave(double now);

private:
    bool Happens(double share) { return random.NextDouble() < share; }

    const LinkConditions conditions;
    Platform::SeededRandom random;
    std::multimap<double, Datagram> underWay;  // by arrival time
    double latest = 0.0;
};

}  // namespace Net
