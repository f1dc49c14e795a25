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
    bool isOutdated = false;                       // the server has refused this version and requires a newer one

    std::filesystem::path shippedPath = PackedFolder() / "shipped";      // read-only, comes with the build
    std::filesystem::path dataPath = LocalFolder() / "data";             // kept between runs
    std::filesystem::path temporaryCachePath = LocalFolder() / "cache";  // may be emptied between runs

    // Gives this client a device of its own, by locking a folder for its data and cache: the first client uses the
    // given folder, clients that run beside it use subfolders. TENNIS_DEVICE overrides the folder. Throws a DataError
    // if the folder cannot be created or opened. With Devices::One, returns false if another client has the device, and
    // the paths are that client's.
    enum class Devices { Several, One };
    bool TakeDevice(const std::filesystem::path& folder = LocalFolder(), Devices devices = Devices::Several);

private:
    std::shared_ptr<FolderLock> device;  // keeps the folder locked for the lifetime of this object
};

}  // namespace Platform
