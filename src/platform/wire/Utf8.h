#pragma once

#include <cstdint>
#include <span>

namespace Platform {

// Returns true if the bytes are valid UTF-8, without overlong encodings or surrogates.
bool IsUtf8(std::span<const uint8_t> bytes);

}  // namespace Platform
