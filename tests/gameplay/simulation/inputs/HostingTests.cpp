#include "gameplay/simulation/inputs/Hosting.h"

#include <gtest/gtest.h>

using namespace Gameplay;
using namespace std::chrono_literals;

namespace {

TEST(Hosting, AutoPlayStartsAfterFifteenIdleSeconds) {
    Hosting::Clock::time_point now{};
    Hosting hosting([&] { return now; });
    std::string switches;
    // In the game, the HUD sets this callback, which turns auto-play on and off.
    hosting.ChangeHostingViewCallback = [&](bool on) {
        switches += on ? "on " : "off ";
        hosting.AutoInputEnabled = on;
    };
    now += 14900ms;
    hosting.MarkActiveState(false);
    EXPECT_EQ(switches, "");
    now += 100ms;
    hosting.MarkActiveState(false);
    hosting.MarkActiveState(false);
    EXPECT_EQ(switches, "on ");
    EXPECT_TRUE(hosting.MaySwipe());
    hosting.MarkSwipe();
    now += 500ms;
    EXPECT_FALSE(hosting.MaySwipe());
    now += 1ms;
    EXPECT_TRUE(hosting.MaySwipe());

    hosting.MarkActiveState(true);
    hosting.MarkActiveState(true);
    EXPECT_EQ(switches, "on off ");
    now += 14s;
    hosting.MarkActiveState(false);
    EXPECT_EQ(switches, "on off ");

    hosting.HideAutoInput = true;
    now += 1h;
    hosting.MarkActiveState(false);
    EXPECT_EQ(switches, "on off ");
}

}  // namespace
