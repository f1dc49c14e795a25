#pragma once

#include <algorithm>
#include <chrono>

namespace Backend {

// Limits how much time of the back-end's main thread a client may use. A client can use a full second at once, which is
// more than the game ever needs. After that, it gets only a share of the time: its requests aren't refused, but read
// later.
class Pace {
public:
    using Clock = std::chrono::steady_clock;
    static constexpr Clock::duration AtOnce = std::chrono::seconds(1);
    static constexpr int Share = 20;  // at most 1/20 of the thread's time

    explicit Pace(int share = Share) : share(share) {}

    // Records how long the client's last request kept the thread busy. Returns how long to wait before reading the next
    // one.
    Clock::duration Take(Clock::duration work, Clock::time_point now) {
        paidUntil = std::max(paidUntil, now - share * AtOnce) + share * work;
        return std::max(paidUntil - now, Clock::duration::zero());
    }
    // Delays the client's requests until the given time, as if the client had used up its share of the time until then.
    void WaitUntil(Clock::time_point time) { paidUntil = std::max(paidUntil, time); }
    // Returns true if the client has used so little of the thread's time lately that it may again use a full second at
    // once.
    bool IsRested(Clock::time_point now) const { return paidUntil <= now - share * AtOnce; }

private:
    int share;
    Clock::time_point paidUntil{};
};

// An additional limit for clients that have exceeded their own limit. All of these clients together may use at most a
// quarter of the thread's time.
class Crowd {
public:
    static constexpr int Share = 4;

    // Like Pace::Take, but a client that has exceeded its own limit may have to wait longer, because of the limit for
    // all such clients.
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
