#pragma once

#include <array>
#include <cstdint>

namespace Platform {

// The generator for everything that client and server must draw alike: one instance per owner, made from a
// seed, and the draws taken in a fixed order. A subtractive generator after Knuth.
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
