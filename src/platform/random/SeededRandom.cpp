#include "platform/random/SeededRandom.h"

#include <cstdlib>
#include <limits>

namespace Platform {

namespace {

constexpr int32_t Big = std::numeric_limits<int32_t>::max();
constexpr int32_t Start = 161803398;

// Subtracts with wrap-around, because the overflow of signed integers is undefined behaviour. Large seeds cause an
// overflow as early as in the constructor.
int32_t Subtract(int32_t a, int32_t b) {
    return static_cast<int32_t>(static_cast<uint32_t>(a) - static_cast<uint32_t>(b));
}

int32_t AddBigWhenNegative(int32_t value) {
    return value < 0 ? static_cast<int32_t>(static_cast<uint32_t>(value) + static_cast<uint32_t>(Big)) : value;
}

}  // namespace

SeededRandom::SeededRandom(int32_t seed) {
    const int32_t size = seed == std::numeric_limits<int32_t>::min() ? Big : std::abs(seed);
    int32_t previous = Subtract(Start, size);
    table[55] = previous;
    int32_t current = 1;
    for (int i = 1; i < 55; ++i) {
        const int slot = 21 * i % 55;
        table[slot] = current;
        current = AddBigWhenNegative(Subtract(previous, current));
        previous = table[slot];
    }
    for (int round = 0; round < 4; ++round) {
        for (int i = 1; i < 56; ++i) {
            table[i] = AddBigWhenNegative(Subtract(table[i], table[1 + (i + 30) % 55]));
        }
    }
}

double SeededRandom::NextDouble() {
    if (++next == 56) next = 1;
    if (++nextPartner == 56) nextPartner = 1;
    int32_t result = Subtract(table[next], table[nextPartner]);
    if (result == Big) --result;
    result = AddBigWhenNegative(result);
    table[next] = result;
    return result * (1.0 / Big);
}

}  // namespace Platform
