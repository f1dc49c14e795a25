#pragma once

#include "platform/data/Fields.h"

namespace Utils {

// A range that includes both ends. If the minimum is above the maximum, the range is invalid and contains nothing.
template <class T>
struct RangeUtil {
    T Minimum{};
    T Maximum{};

    constexpr bool IsValid() const { return Minimum <= Maximum; }
    constexpr bool ContainsValue(T value) const { return Minimum <= value && value <= Maximum; }
    constexpr bool ContainsRange(const RangeUtil& range) const {
        return IsValid() && range.IsValid() && ContainsValue(range.Minimum) && ContainsValue(range.Maximum);
    }
    constexpr bool IsInsideRange(const RangeUtil& range) const { return range.ContainsRange(*this); }

    FIELDS(Minimum, Maximum)
};

}  // namespace Utils
