#pragma once

#include <bit>
#include <cstdint>

// Functions that count the set or unset bits of an integer.
namespace Gameplay::IntExtensionUtil {

constexpr int SetBits(int32_t n) { return std::popcount(static_cast<uint32_t>(n)); }
constexpr int UnsetBits(int32_t n) { return 32 - SetBits(n); }
constexpr int MatchingBits(int32_t n, bool flag) { return flag ? SetBits(n) : UnsetBits(n); }

static_assert(SetBits(-1) == 32 && MatchingBits(5, false) == 30);

}  // namespace Gameplay::IntExtensionUtil
