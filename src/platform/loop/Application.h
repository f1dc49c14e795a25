#pragma once

#include <filesystem>
#include <memory>
#include <string>

#include "platform/data/LocalFolder.h"

namespace Platform {

class FolderLock;

enum class NetworkKind { None, MobileData, LocalArea };

// What a running program knows of itself, and where its files are.
struct Application {
    std::string productName = "Tennis";
    std::string version = "1.2.1";
    NetworkKind network = NetworkKind::LocalArea;  // what downloads cost
    bool isOutdated = false;                       // nobody gets in before there is a newer one

    std::filesystem::path shippedPath = PackedFolder() / "shipped";      // read-only, comes with the build
    std::filesystem::path dataPath = LocalFolder() / "data";             // kept
    std::filesystem::path temporaryCachePath = LocalFolder() / "cache";  // may be emptied between runs

    // Makes this a device of its own, as every client is: the first one has the data and the cache of the given folder,
    // those that run beside it have their own ones below. TENNIS_DEVICE names another folder. Throws a DataError when
    // nothing can be written there. False if there may be only one, which somebody else has: then the paths are his.
    enum class Devices { Several, One };
    bool TakeDevice(const std::filesystem::path& folder = LocalFolder(), Devices devices = Devices::Several);

private:
    std::shared_ptr<FolderLock> device;  // taken as long as this lives
};

}  // namespace Platform
