#pragma once

#include <cstdint>
#include <cstdlib>
#include <optional>
#include <random>
#include <string>

// Frame times as on a real device: each frame takes a different time, and now and then one takes 0.3 seconds.
class UnevenFrames {
public:
    explicit UnevenFrames(uint32_t seed = 4) : random(seed) {}

    // Returns the duration of the next frame in seconds.
    double Next() {
        constexpr double Shortest = 0.005, Longest = 0.04, Hitch = 0.3;
        constexpr uint32_t FramesForAHitch = 300;
        if (random() % FramesForAHitch == 0) return Hitch;
        return Shortest + (Longest - Shortest) * random() / std::mt19937::max();
    }

private:
    std::mt19937 random;
};

// The frame times of a test. Usually, each frame takes as long as the test asks for. If the environment variable
// TENNIS_FRAMES contains a random seed, the frames have random lengths instead.
struct TestFrames {
    double Next(double usual) { return uneven ? uneven->Next() : usual; }

    static std::optional<UnevenFrames> Wanted() {
        const char* seed = std::getenv("TENNIS_FRAMES");
        return seed ? std::optional<UnevenFrames>(std::stoul(seed)) : std::nullopt;
    }

    std::optional<UnevenFrames> uneven = Wanted();
};
