#pragma once

#include <array>
#include <cstddef>
#include <cstdint>

namespace Ecs {

// A set of component indices. It's large enough for the context with the most components.
struct ComponentMask {
    static constexpr size_t MaxComponents = 320;

    std::array<uint64_t, MaxComponents / 64> words{};

    constexpr void Set(int index) { words[index >> 6] |= uint64_t{1} << (index & 63); }
    constexpr void Clear(int index) { words[index >> 6] &= ~(uint64_t{1} << (index & 63)); }
    constexpr void Flip(int index) { words[index >> 6] ^= uint64_t{1} << (index & 63); }
    constexpr bool Has(int index) const { return words[index >> 6] >> (index & 63) & 1; }

    constexpr bool HasAll(const ComponentMask& other) const {
        uint64_t missing = 0;
        for (size_t i = 0; i < words.size(); ++i) missing |= other.words[i] & ~words[i];
        return missing == 0;
    }
    constexpr bool HasAny(const ComponentMask& other) const {
        uint64_t common = 0;
        for (size_t i = 0; i < words.size(); ++i) common |= other.words[i] & words[i];
        return common != 0;
    }
    constexpr bool Empty() const { return !HasAny(*this); }

    constexpr ComponentMask& operator|=(const ComponentMask& other) {
        for (size_t i = 0; i < words.size(); ++i) words[i] |= other.words[i];
        return *this;
    }

    // Calls the callback with each index in the set, in ascending order. The callback is allowed to change the set, but
    // might still be called for an index that it has removed.
    template <class Callback>
    void ForEach(Callback callback) const {
        for (size_t i = 0; i < words.size(); ++i) {
            for (uint64_t word = words[i]; word; word &= word - 1) {
                callback(static_cast<int>(i * 64) + __builtin_ctzll(word));
            }
        }
    }

    friend constexpr bool operator==(const ComponentMask&, const ComponentMask&) = default;
};

}  // namespace Ecs
