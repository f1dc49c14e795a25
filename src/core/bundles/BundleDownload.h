#pragma once

#include <chrono>
#include <cstdint>
#include <string>

namespace Gameplay {

// The result of loading a downloadable bundle. If the bundle was already cached, this is a success with 0 bytes.
struct BundleDownload {
    std::string name;
    std::string url;
    int responseCode;
    uint64_t bytes;
    float progress;  // from 0 to 1, by the size in the manifest
    std::chrono::milliseconds duration;
    bool isBackground;  // no caller was waiting for it
    std::string error;  // empty on success
};

}  // namespace Gameplay
