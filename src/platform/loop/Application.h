#pragma once

#include <filesystem>
#include <string>

namespace Platform {

enum class NetworkKind { None, MobileData, LocalArea };

// What a running program knows of itself, and where its files are. Two clients on one machine, or in one process, each
// have their own data.
struct Application {
    std::string productName = "Tennis";
    std::string version = "1.0.0";
    NetworkKind network = NetworkKind::LocalArea;  // what downloads cost

    std::filesystem::path shippedPath = "local/shipped";       // read-only, comes with the build
    std::filesystem::path dataPath = "local/data";             // kept
    std::filesystem::path temporaryCachePath = "local/cache";  // may be emptied between runs
};

}  // namespace Platform
