#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Marrowvale {

// Encrypts bytes with AES-256-GCM, so that Unseal detects any change. The key must have 32 bytes.
std::string Seal(std::string_view plain, std::string_view key);
// Returns nothing if the bytes were changed or sealed with a different key.
std::optional<std::string> Unseal(std::string_view sealed, std::string_view key);

}  // namespace Marrowvale
