#include "platform/data/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>

#include "platform/data/DataError.h"

namespace Platform {

FolderLock::FolderLock(const std::filesystem::path& folder) : FolderLock(folder, LOCK_EX) {}

std::optional<FolderLock> FolderLock::Try(const std::filesystem::path& folder) {
    FolderLock lock(folder, LOCK_EX | LOCK_NB);
    return lock.isTaken ? std::optional(std::move(lock)) : std::nullopt;
}

FolderLock::FolderLock(const std::filesystem::path& folder, int operation) {
    std::error_code refusal;
    std::filesystem::create_directories(folder, refusal);
    descriptor = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (descriptor < 0) {
        const std::string reason = refusal ? refusal.message() : std::strerror(errno);
        throw DataError(folder.string() + ": the folder cannot be used: " + reason);
    }
    int result = 0;
    while ((result = flock(descriptor, operation)) != 0 && errno == EINTR) {
    }
    isTaken = result == 0;
}

FolderLock::~FolderLock() {
    if (descriptor >= 0) close(descriptor);
}

}  // namespace Platform
