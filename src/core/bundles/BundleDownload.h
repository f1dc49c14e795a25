#pragma once

#include <chrono>
#include <cstdint>
#include <string>

namespace Gameplay {

// A download of an asset bundle that has ended.
struct BundleDownload {
    std::string name;
    std::string url;
    int responseCode;
    uint64_t bytes;
    float progress;  // of the size in the manifest
    std::chrono::milliseconds duration;
    bool isBackground;  // nobody waited for it
    std::string error;  // empty for a success
};

}  // namespace Gameplay
