#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Marrowvale {

// Encrypts bytes so that any change is noticed: AES-256-GCM. The key has 32 bytes.
std::string Seal(std::string_view plain, std::string_view key);
// Nothing when the bytes were changed or sealed with another key.
std::optional<std::string> Unseal(std::string_view sealed, std::string_view key);

}  // namespace Marrowvale
