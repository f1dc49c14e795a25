#pragma once

#include <chrono>
#include <functional>
#include <random>

namespace Gameplay {

// Plays for a player who has laid his phone aside. The HUD does the switching, for the player sees it and can
// switch as well.
class Hosting {
public:
    // A clock that nobody sets.
    using Clock = std::chrono::steady_clock;

    explicit Hosting(std::function<Clock::time_point()> now = Clock::now)
        : LastInputActiveTime(now()), now(std::move(now)) {}

    // Asks the HUD to switch. It answers by setting AutoInputEnabled.
    std::function<void(bool)> ChangeHostingViewCallback;
    bool AutoInputEnabled = false;
    // Whether there is no hosting any more.
    bool HideAutoInput = false;
    // When the player last touched the screen, or took over again.
    Clock::time_point LastInputActiveTime;
    // So that no two of its swipes are alike.
    std::mt19937 Random{std::random_device()()};

    // To be told in every step whether the player touched the screen.
    void MarkActiveState(bool isActive);
    // Whether it is on, and has not swiped just now.
    bool MaySwipe() const { return AutoInputEnabled && now() - lastSwipe > SwipeInterval; }
    void MarkSwipe() { lastSwipe = now(); }

private:
    static constexpr std::chrono::milliseconds SwipeInterval{500};

    std::function<Clock::time_point()> now;
    Clock::time_point lastSwipe{};
};

}  // namespace Gameplay
