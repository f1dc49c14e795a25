#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Marrowvale {

// Uses the standard alphabet, with padding and without line breaks.
std::string EncodeBase64(std::string_view bytes);
// Returns nothing if the text isn't exactly in this format.
std::optional<std::string> DecodeBase64(std::string_view text);

// The variant for URLs and tokens: "-" and "_" instead of "+" and "/", and no padding.
std::string EncodeBase64Url(std::string_view bytes);
std::optional<std::string> DecodeBase64Url(std::string_view text);

}  // namespace Marrowvale
