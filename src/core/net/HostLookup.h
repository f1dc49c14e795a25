#pragma once

#include <atomic>
#include <memory>

#include "core/net/NetworkAddress.h"

namespace Marrowvale {

// Asks for a host's addresses beside everything else. A name server may be silent for as long as it likes: nobody waits
// for it, not even the program's end.
class HostLookup {
public:
    HostLookup(const std::string& host, uint16_t port);

    bool IsDone() const { return answer->isDone; }
    // Once it is done; none when the host has none.
    const std::vector<NetworkAddress>& Addresses() const { return answer->addresses; }

private:
    struct Answer {
        std::vector<NetworkAddress> addresses;
        std::atomic<bool> isDone = false;  // set after them
    };
    std::shared_ptr<Answer> answer;  // which the thread that asks keeps, too
};

}  // namespace Marrowvale
