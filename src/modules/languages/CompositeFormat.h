#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Marrowvale {

// Replaces the placeholders {0}, {1} and so on with the arguments. {0,6} pads the argument to six characters and aligns
// it to the right, {0,-6} to the left. {0:n0} formats a number with separators and without decimals. {{ and }} stand
// for single braces. Returns nothing if an argument is missing or a brace is unmatched.
std::optional<std::string> FormatComposite(std::string_view text, const std::vector<std::string>& arguments);

}  // namespace Marrowvale
