#pragma once

#include <string>

namespace Marrowvale {

// Returns the first part of a public id. Players see this short number and can tell it to each other.
inline std::string PlayerNumber(const std::string& publicId) { return publicId.substr(0, publicId.find('-')); }

}  // namespace Marrowvale
