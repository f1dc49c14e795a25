#pragma once

#include <algorithm>
#include <chrono>

namespace Backend {

// Limits how much time of the back-end's main thread a client may use. A client can use up to a second at once, which
// is more than the game ever needs, and after that only a share of the time. Requests above the limit aren't refused,
// but read later.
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
    // Makes the client wait until the given time, as if it had used up its share of the time until then.
    void WaitUntil(Clock::time_point time) { paidUntil = std::max(paidUntil, time); }
    // Returns true if the client may use a full second again.
    bool IsRested(Clock::time_point now) const { return paidUntil <= now - share * AtOnce; }

private:
    int share;
    Clock::time_point paidUntil{};
};

// The limit for all clients that exceed their own limit. Together, they may use at most a quarter of the thread's time.
class Crowd {
public:
    static constexpr int Share = 4;

    // Like Pace::Take, but if the client exceeds its own limit, applies the common limit, too.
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
