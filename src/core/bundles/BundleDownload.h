#pragma once

#include <chrono>
#include <cstdint>
#include <string>

namespace Gameplay {

// The result of loading a downloadable bundle. If the bundle was already cached, the result is a success with 0 bytes.
struct BundleDownload {
    std::string name;
    std::string url;
    int responseCode;
    uint64_t bytes;
    float progress;  // how much of the bundle was downloaded, from 0 to 1
    std::chrono::milliseconds duration;
    bool isBackground;  // true if no caller was waiting for the bundle
    std::string error;  // empty on success
};

}  // namespace Gameplay
