#pragma once

#include <string>

namespace Marrowvale {

// What players read of their public id, and tell others: enough to know them by.
inline std::string PlayerNumber(const std::string& publicId) { return publicId.substr(0, publicId.find('-')); }

}  // namespace Marrowvale
