#pragma once

#include <array>
#include <cstdint>

namespace Platform {

// Generates random numbers that are the same on client and server. Both must create their generator with the same seed,
// and request the numbers in the same order. Several owners must not share an instance, because they would take numbers
// from each other. Uses Knuth's subtractive generator.
class SeededRandom {
public:
    explicit SeededRandom(int32_t seed);

    // Returns a uniformly distributed number that is at least 0 and less than 1.
    double NextDouble();

private:
    std::array<int32_t, 56> table{};
    int next = 0;
    int nextPartner = 21;
};

}  // namespace Platform
