#pragma once

#include <chrono>
#include <functional>
#include <random>

namespace Gameplay {

// Controls auto-play, which swipes for players who haven't touched the screen for a while. Auto-play is switched on and
// off by the HUD, because the HUD shows whether it's on and has a button for it.
class Hosting {
public:
    // A monotonic clock, so that changes to the device's time have no effect.
    using Clock = std::chrono::steady_clock;

    explicit Hosting(std::function<Clock::time_point()> now = Clock::now)
        : LastInputActiveTime(now()), now(std::move(now)) {}

    // Asks the HUD to switch auto-play on or off. The HUD then sets AutoInputEnabled.
    std::function<void(bool)> ChangeHostingViewCallback;
    bool AutoInputEnabled = false;
    // If true, auto-play isn't available and is never switched on.
    bool HideAutoInput = false;
    // The last time when the player touched the screen or switched auto-play off.
    Clock::time_point LastInputActiveTime;
    // Makes each automatic swipe slightly different.
    std::mt19937 Random{std::random_device()()};

    // Must be called in every step. `isActive` is true if the player has touched the screen since the last step.
    void MarkActiveState(bool isActive);
    // Returns true if auto-play is on and the last automatic swipe was more than 500 ms ago.
    bool MaySwipe() const { return AutoInputEnabled && now() - lastSwipe > SwipeInterval; }
    void MarkSwipe() { lastSwipe = now(); }

private:
    static constexpr std::chrono::milliseconds SwipeInterval{500};

    std::function<Clock::time_point()> now;
    Clock::time_point lastSwipe{};
};

}  // namespace Gameplay
