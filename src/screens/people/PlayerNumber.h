#pragma once

#include <string>

namespace Marrowvale {

// Returns a player's number, which is short enough to tell other players. It's the first part of the public id.
inline std::string PlayerNumber(const std::string& publicId) { return publicId.substr(0, publicId.find('-')); }

}  // namespace Marrowvale
