#pragma once

#include <algorithm>
#include <chrono>

namespace Backend {

// Limits how much time of the back-end's main thread a client may use: one second at once, which is more than the game
// ever needs, and after that only a share of the time. Requests above the limit aren't refused. They are only read
// later, so that other clients don't have to wait.
class Pace {
public:
    using Clock = std::chrono::steady_clock;
    static constexpr Clock::duration AtOnce = std::chrono::seconds(1);
    static constexpr int Share = 20;  // at most 1/20 of the thread's time

    explicit Pace(int share = Share) : share(share) {}

    // Records that the client's request took this much work. Returns how long to read nothing from the client.
    Clock::duration Take(Clock::duration work, Clock::time_point now) {
        paidUntil = std::max(paidUntil, now - share * AtOnce) + share * work;
        return std::max(paidUntil - now, Clock::duration::zero());
    }
    // Makes the client wait until the given time. It earns no new time meanwhile.
    void WaitUntil(Clock::time_point time) { paidUntil = std::max(paidUntil, time); }
    // Returns true if the client has its full second again, because it has asked for little lately.
    bool IsRested(Clock::time_point now) const { return paidUntil <= now - share * AtOnce; }

private:
    int share;
    Clock::time_point paidUntil{};
};

// All clients that want more than their share. Together, they may use at most a quarter of the thread's time. The rest
// is left to all others.
class Crowd {
public:
    static constexpr int Share = 4;

    // Like Pace::Take, but if the client exceeds its own limit, the limit for all such clients applies, too.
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
