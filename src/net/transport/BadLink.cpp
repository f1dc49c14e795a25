#include "net/transport/BadLink.h"

#include <algorithm>

namespace Net {

// If the link reorders a datagram, it delays this datagram by at most this many seconds, so that later ones overtake
// it.
constexpr double LongestDetour = 0.05;

void BadLink::Enter(const NetworkAddress& peer, std::span<const uint8_t> bytes, double now) {
    if (conditions.IsOut(now) || Happens(conditions.loss)) return;
    const int copies = Happens(conditions.duplication) ? 2 : 1;
    for (int i = 0; i < copies; ++i) {
        double arrival = now + conditions.delay + conditions.jitter * random.NextDouble();
        if (Happens(conditions.reordering)) {
            arrival += LongestDetour * random.NextDouble();
        } else {
            // Keep the order of the datagrams despite the jitter, like a queue in a real network.
            arrival = latest = std::max(arrival, latest);
        }
        underWay.emplace(arrival, Datagram{peer, {bytes.begin(), bytes.end()}});
    }
}

std::optional<BadLink::Datagram> BadLink::Leave(double now) {
    if (underWay.empty() || underWay.begin()->first > now) return std::nullopt;
    return std::move(underWay.extract(underWay.begin()).mapped());
}

}  // namespace Net
