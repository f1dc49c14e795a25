#pragma once

#include <filesystem>
#include <optional>
#include <utility>

namespace Platform {

// Locks a folder exclusively, so that no other process on this machine can lock it. The lock is released when this
// object is destroyed, or if the process crashes.
class FolderLock {
public:
    // Waits until the folder isn't locked any more. Creates the folder if it's missing. Throws a DataError if the
    // folder can't be created or opened.
    explicit FolderLock(const std::filesystem::path& folder);
    // Locks the folder without waiting. Returns nothing if the folder is already locked.
    static std::optional<FolderLock> Try(const std::filesystem::path& folder);

    FolderLock(FolderLock&& other) noexcept : descriptor(std::exchange(other.descriptor, -1)) {}
    ~FolderLock();

private:
    FolderLock(const std::filesystem::path& folder, int operation);

    int descriptor;
    bool isTaken = false;
};

}  // namespace Platform
