#pragma once

#include <atomic>
#include <memory>

#include "core/net/NetworkAddress.h"

namespace Marrowvale {

// Looks up the addresses of a host on a separate thread. A name server can take very long to answer, so the program
// never waits for this thread, not even when it exits.
class HostLookup {
public:
    HostLookup(const std::string& host, uint16_t port);

    bool IsDone() const { return answer->isDone; }
    // Returns the addresses, or an empty list if the host has none. Call this only after IsDone() has returned true.
    const std::vector<NetworkAddress>& Addresses() const { return answer->addresses; }

private:
    struct Answer {
        std::vector<NetworkAddress> addresses;
        std::atomic<bool> isDone = false;  // set last, so `addresses` can be read once this is true
    };
    std::shared_ptr<Answer> answer;  // shared with the lookup thread
};

}  // namespace Marrowvale
