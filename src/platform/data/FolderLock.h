#pragma once

#include <filesystem>
#include <optional>
#include <utility>

namespace Platform {

// An exclusive lock on a folder, across all processes on this machine. The lock is released when its owner ends, even
// if the process crashes.
class FolderLock {
public:
    // Waits until the folder is free. Creates the folder if it is missing. Throws a DataError if it cannot be created
    // or opened.
    explicit FolderLock(const std::filesystem::path& folder);
    // Returns nothing if the folder is already locked.
    static std::optional<FolderLock> Try(const std::filesystem::path& folder);

    FolderLock(FolderLock&& other) noexcept : descriptor(std::exchange(other.descriptor, -1)) {}
    ~FolderLock();

private:
    FolderLock(const std::filesystem::path& folder, int operation);

    int descriptor;
    bool isTaken = false;
};

}  // namespace Platform
