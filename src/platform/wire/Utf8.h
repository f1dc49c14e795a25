#pragma once

#include <cstdint>
#include <span>

namespace Platform {

// Whether the bytes are text as everybody reads it: no broken or overlong characters, no surrogates.
bool IsUtf8(std::span<const uint8_t> bytes);

}  // namespace Platform
