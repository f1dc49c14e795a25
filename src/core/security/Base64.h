#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Marrowvale {

// The standard alphabet with padding and without line breaks.
std::string EncodeBase64(std::string_view bytes);
// Nothing for a text that is not exactly that.
std::optional<std::string> DecodeBase64(std::string_view text);

// As addresses and tokens have it: "-" and "_" in place of "+" and "/", and no padding.
std::string EncodeBase64Url(std::string_view bytes);
std::optional<std::string> DecodeBase64Url(std::string_view text);

}  // namespace Marrowvale
