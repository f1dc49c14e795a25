#pragma once

#include <filesystem>
#include <memory>
#include <string>

#include "platform/data/LocalFolder.h"

namespace Platform {

class FolderLock;

enum class NetworkKind { None, MobileData, LocalArea };

// The running program's name, version and state, and the folders for its files.
struct Application {
    std::string productName = "Tennis";
    std::string version = "1.2.1";
    NetworkKind network = NetworkKind::LocalArea;  // no background downloads on MobileData, which costs money
    bool isOutdated = false;                       // the back-end requires a newer version

    std::filesystem::path shippedPath = PackedFolder() / "shipped";      // read-only files that come with the build
    std::filesystem::path dataPath = LocalFolder() / "data";             // kept between runs
    std::filesystem::path temporaryCachePath = LocalFolder() / "cache";  // can be emptied between runs

    // Gives this client its own device, which is a locked folder for its data and cache. The first client uses the
    // given folder, or the one in TENNIS_DEVICE. Clients that run at the same time use subfolders. Throws a DataError
    // if a folder can't be created or opened.
    //
    // With Devices::One, there are no subfolders. If another client is already using the device, returns false and sets
    // the paths to the folders of that client.
    enum class Devices { Several, One };
    bool TakeDevice(const std::filesystem::path& folder = LocalFolder(), Devices devices = Devices::Several);

private:
    std::shared_ptr<FolderLock> device;  // keeps the folder locked for the lifetime of this object
};

}  // namespace Platform
