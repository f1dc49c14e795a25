#pragma once

#include <chrono>
#include <functional>
#include <random>

namespace Gameplay {

// Auto-play, which swipes for players who haven't touched the screen for a while. The HUD turns it on and off, because
// players see its state there and can switch it themselves.
class Hosting {
public:
    // A monotonic clock, so that changes to the system time have no effect.
    using Clock = std::chrono::steady_clock;

    explicit Hosting(std::function<Clock::time_point()> now = Clock::now)
        : LastInputActiveTime(now()), now(std::move(now)) {}

    // Asks the HUD to turn auto-play on or off. The HUD then sets AutoInputEnabled.
    std::function<void(bool)> ChangeHostingViewCallback;
    bool AutoInputEnabled = false;
    // Set if auto-play isn't available. It's never turned on then.
    bool HideAutoInput = false;
    // When the player last touched the screen, or turned auto-play off.
    Clock::time_point LastInputActiveTime;
    // Makes every automatic swipe a little different.
    std::mt19937 Random{std::random_device()()};

    // Call this in every step. isActive says whether the player has touched the screen since the last one.
    void MarkActiveState(bool isActive);
    // Returns true if auto-play is on and its last swipe is more than 500 ms ago.
    bool MaySwipe() const { return AutoInputEnabled && now() - lastSwipe > SwipeInterval; }
    void MarkSwipe() { lastSwipe = now(); }

private:
    static constexpr std::chrono::milliseconds SwipeInterval{500};

    std::function<Clock::time_point()> now;
    Clock::time_point lastSwipe{};
};

}  // namespace Gameplay
