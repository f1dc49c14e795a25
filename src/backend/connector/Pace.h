#pragma once

#include <algorithm>
#include <chrono>

namespace Backend {

// How much of the thread that answers everybody somebody may take: a second's work at once, which no player's game ever
// asks for, and from then on a share. Who wants more is not refused but listened to more slowly, so that others do not
// have to wait for him.
class Pace {
public:
    using Clock = std::chrono::steady_clock;
    static constexpr Clock::duration AtOnce = std::chrono::seconds(1);
    static constexpr int Share = 20;  // one part in so many

    // How long nobody listens to him after such an amount of work.
    Clock::duration Take(Clock::duration work, Clock::time_point now) {
        paidUntil = std::max(paidUntil, now - Share * AtOnce) + Share * work;
        return std::max(paidUntil - now, Clock::duration::zero());
    }
    // He has asked for nothing, or long ago.
    bool IsRested(Clock::time_point now) const { return paidUntil <= now - Share * AtOnce; }

private:
    Clock::time_point paidUntil{};
};

}  // namespace Backend
