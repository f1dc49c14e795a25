#pragma once

#include <algorithm>
#include <cmath>
#include <numeric>
#include <optional>
#include <random>
#include <span>
#include <vector>

#include "core/logging/Logger.h"

// Functions for random choices outside of matches. They use the engine's own random generator, so the results differ
// between machines.
namespace Utils {

// The next functions return a random integer in [min, max), or a random fraction in [min, max].
inline int RandomRange(std::mt19937& random, int min, int max) {
    if (min > max) return std::uniform_int_distribution<int>(max + 1, min)(random);
    return min < max ? std::uniform_int_distribution<int>(min, max - 1)(random) : min;
}
inline float RandomRange(std::mt19937& random, float min, float max) {
    return min + (max - min) * std::uniform_real_distribution<float>(0.0f, 1.0f)(random);
}
// Returns true with this probability, from 0 to 1.
inline bool RandomBool(std::mt19937& random, float ratio = 0.5f) { return RandomRange(random, 0.0f, 1.0f) < ratio; }

// Returns a random index. The probability of each index is proportional to its weight. Returns -1 if there are no
// weights.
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

// Returns a random element, or nothing if the list is empty.
template <class List>
auto RandomItem(std::mt19937& random, const List& list) -> std::optional<typename List::value_type> {
    if (list.empty()) return std::nullopt;
    return *std::next(list.begin(), RandomRange(random, 0, static_cast<int>(list.size())));
}

// Returns the index of a random element that isn't excluded. If the list contains this element several times, returns
// the first index. Logs an error and returns 0 if all elements are excluded.
template <class T>
int GetNewT(std::mt19937& random, const std::vector<T>& pool, const std::vector<T>& excluded) {
    std::vector<int> candidates;
    for (const T& element : pool) {
        if (std::ranges::find(excluded, element) != excluded.end()) continue;
        candidates.push_back(static_cast<int>(std::ranges::find(pool, element) - pool.begin()));
    }
    if (candidates.empty()) Logger::LogError("GetNewIndex NotThisIndex Error {0} >= {1}", excluded.size(), pool.size());
    return RandomItem(random, candidates).value_or(0);
}
inline int GetNewIndex(std::mt19937& random, const std::vector<int>& pool, const std::vector<int>& excluded) {
    return GetNewT(random, pool, excluded);
}

// Returns a random number in [0, range) that isn't excluded, or 0 if all are excluded.
inline int GetNewIndex(std::mt19937& random, int range, std::span<const int> excluded) {
    std::vector<int> candidates;
    for (int i = 0; i < range; ++i) {
        if (std::ranges::find(excluded, i) == excluded.end()) candidates.push_back(i);
    }
    return RandomItem(random, candidates).value_or(0);
}
// Like RandomRange, but skips the excluded numbers. If too many numbers are excluded, returns the minimum, even if the
// minimum is excluded, too.
template <class Number>
Number GetNewIndex(std::mt19937& random, Number min, Number max, std::span<const Number> excluded) {
    if (static_cast<Number>(excluded.size()) >= std::abs(std::abs(max) - std::abs(min))) return min;
    Number drawn = RandomRange(random, min, max);
    while (std::ranges::find(excluded, drawn) != excluded.end()) drawn = RandomRange(random, min, max);
    return drawn;
}

// Shuffles a list, so that all orders are equally likely.
template <class List>
List& ShuffleList(std::mt19937& random, List& list) {
    std::ranges::shuffle(list, random);
    return list;
}
// Returns the numbers from 0 to range - 1 in random order.
inline std::vector<int> GetRandomList(std::mt19937& random, int range) {
    std::vector<int> numbers(static_cast<size_t>(std::max(range, 0)));
    std::iota(numbers.begin(), numbers.end(), 0);
    return ShuffleList(random, numbers);
}

}  // namespace Utils
