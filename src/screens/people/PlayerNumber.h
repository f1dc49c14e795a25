#pragma once

#include <string>

namespace Marrowvale {

// Returns the short form of a public id that players see and can tell each other.
inline std::string PlayerNumber(const std::string& publicId) { return publicId.substr(0, publicId.find('-')); }

}  // namespace Marrowvale
