#pragma once

#include <map>
#include <string>
#include <string_view>

#include "core/time/DateTime.h"

namespace Backend {

// A rate limit. In each period, every user may use up at most a certain amount, such as a number of requests or bytes.
// `name` identifies the user, for example by the player's id or the IP address.
class Allowance {
public:
    Allowance(int64_t most, Marrowvale::TimeSpan period) : most(most), period(period) {}

    // Counts the amount towards the user's limit. If this would exceed the limit, counts nothing and returns false.
    bool Take(const std::string& name, Marrowvale::DateTime now, int64_t amount = 1);
    // Returns true if the user hasn't reached the limit yet.
    bool HasSome(const std::string& name, Marrowvale::DateTime now) const;

private:
    bool IsOver(Marrowvale::DateTime begin, Marrowvale::DateTime now) const {
        return now - begin >= period || now < begin;
    }

    struct RateBudget {
        Marrowvale::DateTime begin;
        int64_t taken = 0;
    };

    const int64_t most;
    const Marrowvale::TimeSpan period;
    std::map<std::string, RateBudget> budgets;
    Marrowvale::DateTime lastCleaning = {};
};

// Returns the name by which limits should count the user of an IP address. This is the address itself, or its /64
// network if it's an IPv6 address, because an IPv6 user has many addresses there.
std::string NetworkOf(const std::string& address);

// Returns true if the address belongs to this machine. Connections from this machine aren't limited, because they come
// from match servers or from a proxy. A proxy announces the real address of each client, which is limited instead.
inline bool IsThisMachine(std::string_view address) { return address == "127.0.0.1" || address == "::1"; }

}  // namespace Backend
