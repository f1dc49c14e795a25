#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Marrowvale {

// Encodes with the standard alphabet, with padding and without line breaks.
std::string EncodeBase64(std::string_view bytes);
// Returns nothing if the text doesn't have exactly the format that EncodeBase64 returns.
std::optional<std::string> DecodeBase64(std::string_view text);

// A variant for URLs and tokens, with "-" and "_" instead of "+" and "/", and without padding.
std::string EncodeBase64Url(std::string_view bytes);
std::optional<std::string> DecodeBase64Url(std::string_view text);

}  // namespace Marrowvale
