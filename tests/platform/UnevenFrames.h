#pragma once

#include <cstdint>
#include <cstdlib>
#include <optional>
#include <random>
#include <string>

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

// The frames of a test: each takes as long as the test says, or is uneven when TENNIS_FRAMES=SEED asks for that.
struct TestFrames {
    double Next(double usual) { return uneven ? uneven->Next() : usual; }

    static std::optional<UnevenFrames> Wanted() {
        const char* seed = std::getenv("TENNIS_FRAMES");
        return seed ? std::optional<UnevenFrames>(std::stoul(seed)) : std::nullopt;
    }

    std::optional<UnevenFrames> uneven = Wanted();
};
