#pragma once

#include <algorithm>
#include <chrono>

namespace Backend {

// How fast somebody may ask: as much at once as no player's game ever does, and from then on a steady share. Who asks
// faster is not refused but listened to more slowly, so that others do not have to wait for him.
class Pace {
public:
    using Clock = std::chrono::steady_clock;
    static constexpr int AtOnce = 500, EachSecond = 50;

    // How long nobody listens to him after a request.
    Clock::duration Take(Clock::time_point now) {
        paidUntil = std::max(paidUntil, now - AtOnce * Share) + Share;
        return std::max(paidUntil - now, Clock::duration::zero());
    }
    // He has asked for nothing, or long ago.
    bool IsRested(Clock::time_point now) const { return paidUntil <= now - AtOnce * Share; }

private:
    static constexpr Clock::duration Share = Clock::duration(std::chrono::seconds(1)) / EachSecond;

    Clock::time_point paidUntil{};
};

}  // namespace Backend
