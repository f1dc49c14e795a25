#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Marrowvale {

// Replaces placeholders in a text with the arguments:
//
//   {0}     the first argument
//   {0,6}   padded to six characters, aligned to the right
//   {0,-6}  padded to six characters, aligned to the left
//   {0:n0}  a number with separators and without decimals
//   {{ }}   single braces
//
// Returns nullopt if an argument is missing, or if a brace has no counterpart.
std::optional<std::string> FormatComposite(std::string_view text, const std::vector<std::string>& arguments);

}  // namespace Marrowvale
