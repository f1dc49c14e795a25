#pragma once

#include <atomic>
#include <memory>

#include "core/net/NetworkAddress.h"

namespace Marrowvale {

// Looks up the addresses of a host on a separate thread. Nothing waits for that thread, not even the end of the
// program, because a name server can take very long to answer.
class HostLookup {
public:
    HostLookup(const std::string& host, uint16_t port);

    bool IsDone() const { return answer->isDone; }
    // Valid once IsDone() returns true. Empty if the host has no address.
    const std::vector<NetworkAddress>& Addresses() const { return answer->addresses; }

private:
    struct Answer {
        std::vector<NetworkAddress> addresses;
        std::atomic<bool> isDone = false;  // set after the addresses
    };
    std::shared_ptr<Answer> answer;  // shared with the lookup thread
};

}  // namespace Marrowvale
