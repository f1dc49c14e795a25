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

    explicit Pace(int share = Share) : share(share) {}

    // How long nobody listens to him after such an amount of work.
    Clock::duration Take(Clock::duration work, Clock::time_point now) {
        paidUntil = std::max(paidUntil, now - share * AtOnce) + share * work;
        return std::max(paidUntil - now, Clock::duration::zero());
    }
    // He saves nothing up while he has to wait for others.
    void WaitUntil(Clock::time_point time) { paidUntil = std::max(paidUntil, time); }
    // He has asked for nothing, or long ago.
    bool IsRested(Clock::time_point now) const { return paidUntil <= now - share * AtOnce; }

private:
    int share;
    Clock::time_point paidUntil{};
};

// All who want more than their share. However many they are, most of the thread's time is left to the others.
class Crowd {
public:
    static constexpr int Share = 4;

    // The same as for one alone, who may be of the crowd with it.
    Pace::Clock::duration Take(Pace& pace, Pace::Clock::duration work, Pace::Clock::time_point now) {
        const auto rest = pace.Take(work, now);
        if (rest <= rest.zero()) return rest;
        const auto longer = std::max(rest, together.Take(work, now));
        pace.WaitUntil(now + longer);
        return longer;
    }

private:
    Pace together{Share};
};

}  // namespace Backend
