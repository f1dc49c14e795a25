#pragma once

#include <algorithm>
#include <random>
#include <span>
#include <vector>

// Choices outside of a match, which no other machine has to make alike: drawn from the engine's own generator.
namespace Utils {

// Whole numbers without the upper end, fractions with it.
inline int RandomRange(std::mt19937& random, int min, int max) {
    return min < max ? std::uniform_int_distribution<int>(min, max - 1)(random) : min;
}
inline float RandomRange(std::mt19937& random, float min, float max) {
    return min + (max - min) * std::uniform_real_distribution<float>(0.0f, 1.0f)(random);
}
// True in that part of all cases, from 0 to 1.
inline bool RandomBool(std::mt19937& random, float ratio = 0.5f) { return RandomRange(random, 0.0f, 1.0f) < ratio; }

// An index, the likelier the larger its weight; -1 without any weights.
template <class Weights>
int RandomWeightedList(std::mt19937& random, const Weights& weights) {
    float total = 0.0f, sum = 0.0f;
    for (const auto weight : weights) total += static_cast<float>(weight);
    const float drawn = RandomRange(random, 0.0f, total);
    int index = -1;
    for (const auto weight : weights) {
        ++index;
        sum += static_cast<float>(weight);
        if (sum > drawn) break;
    }
    return index;
}

// A number of [0, range) that is not excluded; 0 when all are.
inline int GetNewIndex(std::mt19937& random, int range, std::span<const int> excluded) {
    std::vector<int> candidates;
    for (int i = 0; i < range; ++i) {
        if (std::ranges::find(excluded, i) == excluded.end()) candidates.push_back(i);
    }
    return candidates.empty() ? 0 : candidates[static_cast<size_t>(RandomRange(random, 0, static_cast<int>(candidates.size())))];
}

}  // namespace Utils
