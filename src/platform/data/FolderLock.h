#pragma once

#include <filesystem>
#include <optional>
#include <utility>

namespace Platform {

// A folder that one owner has at a time, among all programs of the machine. Free again when he goes, however that
// happens.
class FolderLock {
public:
    // Waits until the folder is free. Makes it if need be; throws a DataError when that cannot be done.
    explicit FolderLock(const std::filesystem::path& folder);
    // Nothing when somebody has it.
    static std::optional<FolderLock> Try(const std::filesystem::path& folder);

    FolderLock(FolderLock&& other) noexcept : descriptor(std::exchange(other.descriptor, -1)) {}
    ~FolderLock();

private:
    FolderLock(const std::filesystem::path& folder, int operation);

    int descriptor;
    bool isTaken = false;
};

}  // namespace Platform
