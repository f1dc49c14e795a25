#pragma once

#include <array>
#include <cstdint>

namespace Platform {

// Generates random numbers that are the same on client and server. Each owner needs its own instance, created with the
// same seed, and must draw its numbers in the same order. Uses Knuth's subtractive generator.
class SeededRandom {
public:
    explicit SeededRandom(int32_t seed);

    // Uniform in [0, 1).
    double NextDouble();

private:
    std::array<int32_t, 56> table{};
    int next = 0;
    int nextPartner = 21;
};

}  // namespace Platform
