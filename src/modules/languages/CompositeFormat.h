#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Marrowvale {

// Puts the arguments into their places {0}, {1} and so on. A place may ask for a width, {0,6} to the right or {0,-6} to
// the left, and for a grouped number without decimals, {0:n0}; {{ and }} are the signs themselves. Nothing when a place
// has no argument, or a sign stands by itself.
std::optional<std::string> FormatComposite(std::string_view text, const std::vector<std::string>& arguments);

}  // namespace Marrowvale
