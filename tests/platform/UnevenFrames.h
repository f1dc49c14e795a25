#pragma once

#include <cstdint>
#include <random>

// The frames of a real device: no two take equally long, and now and then everything stands still for a moment.
class UnevenFrames {
public:
    explicit UnevenFrames(uint32_t seed = 4) : random(seed) {}

    // How long the next one takes, in seconds.
    double Next() {
        constexpr double Shortest = 0.005, Longest = 0.04, Hitch = 0.3;
        constexpr uint32_t FramesForAHitch = 300;
        if (random() % FramesForAHitch == 0) return Hitch;
        return Shortest + (Longest - Shortest) * random() / std::mt19937::max();
    }

private:
    std::mt19937 random;
};
