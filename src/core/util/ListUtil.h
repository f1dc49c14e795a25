#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <iterator>
#include <optional>
#include <vector>

#include "platform/math/Mathf.h"

namespace Utils {

// Removes and returns the first element that matches the predicate. Returns nothing if no element matches.
template <class T, class Predicate>
std::optional<T> GetAndRemove(std::vector<T>& list, Predicate predicate) {
    const auto found = std::ranges::find_if(list, predicate);
    if (found == list.end()) return std::nullopt;
    std::optional<T> element(std::move(*found));
    list.erase(found);
    return element;
}

// Treats two elements as equal if their keys are equal.
template <class KeySelector>
struct CommonEqualityComparer {
    KeySelector keySelector;
    template <class T>
    bool operator()(const T& a, const T& b) const {
        return std::invoke(keySelector, a) == std::invoke(keySelector, b);
    }
};

// Removes duplicates: returns only the first element with each key.
template <class T, class KeySelector>
std::vector<T> Distinct(const std::vector<T>& source, KeySelector keySelector) {
    const CommonEqualityComparer<KeySelector> equals{keySelector};
    std::vector<T> distinct;
    for (const T& element : source) {
        const bool isKnown = std::ranges::any_of(distinct, [&](const T& known) { return equals(known, element); });
        if (!isKnown) distinct.push_back(element);
    }
    return distinct;
}

// Appends the second list to the first one, and returns the first one.
template <class T>
std::vector<T>& SumList(std::vector<T>& first, const std::vector<T>& second) {
    first.reserve(first.size() + second.size());
    std::ranges::copy(second, std::back_inserter(first));
    return first;
}
template <class T>
std::vector<T> SumList(const std::vector<std::vector<T>>& lists) {
    std::vector<T> sum;
    for (const auto& list : lists) SumList(sum, list);
    return sum;
}

// Converts numbers to values of an enumeration.
template <class T>
std::vector<T> ToListType(const std::vector<int32_t>& numbers) {
    std::vector<T> list;
    for (const int32_t number : numbers) list.push_back(static_cast<T>(number));
    return list;
}

// Converts each number to tenths, rounded towards zero: 1.29 gives 12.
inline std::vector<int> FloatToInt10(const std::vector<float>& numbers) {
    std::vector<int> tenths;
    for (const float number : numbers) tenths.push_back(Platform::Mathf::TruncateToInt(number * 10.0f));
    return tenths;
}

// Returns the sum of the n numbers a, a + d, a + 2d and so on.
constexpr int GetArithmeticalProgression(int a, int d, int n) { return n * (2 * a + (n - 1) * d) / 2; }

}  // namespace Utils
