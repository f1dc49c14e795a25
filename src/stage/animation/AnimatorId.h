#pragma once

#include <cstdint>
#include <string_view>

namespace Platform {

// Returns the id of an animator's parameter or state. It is a hash of the name.
constexpr int32_t AnimatorId(std::string_view name) {
    uint32_t hash = 2166136261u;
    for (const char letter : name) hash = (hash ^ static_cast<uint8_t>(letter)) * 16777619u;
    return static_cast<int32_t>(hash);
}

}  // namespace Platform
