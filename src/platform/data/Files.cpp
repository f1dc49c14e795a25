#include "platform/data/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <cstring>
#include <fstream>
#include <utility>

namespace Platform {

std::string ReadFile(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file || std::filesystem::is_directory(path)) throw DataError(path.string() + ": the file cannot be opened");
    std::error_code untold;
    const uintmax_t size = std::filesystem::file_size(path, untold);
    // Start with a buffer even if the size is 0, because some system files, such as those in /proc, report a size of 0
    // although they have content.
    std::string bytes(untold || size == 0 ? 4096 : static_cast<size_t>(size) + 1, '\0');
    size_t count = 0;
    while (file.read(bytes.data() + count, static_cast<std::streamsize>(bytes.size() - count))) {
        count = bytes.size();
        bytes.resize(2 * count);
    }
    count += static_cast<size_t>(file.gcount());
    if (file.bad()) throw DataError(path.string() + ": the file cannot be read");
    bytes.resize(count);
    return bytes;
}

void WriteFile(const std::filesystem::path& path, std::string_view bytes, Readers readers) {
    FileReplacement file(path, readers);
    file.Write(bytes);
    file.Commit();
}

FileReplacement::FileReplacement(std::filesystem::path path, Readers readers) : target(std::move(path)) {
    // Use a unique name, because several threads or processes might write to the same target.
    static std::atomic<int> count = 0;
    beside = target.string() + "." + std::to_string(getpid()) + "-" + std::to_string(++count) + ".part";
    if (target.has_parent_path()) {
        std::error_code ignored;  // open() below reports the failure
        std::filesystem::create_directories(target.parent_path(), ignored);
    }
    descriptor = open(beside.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, readers == Readers::Owner ? 0600 : 0644);
    if (descriptor < 0) Fail(errno);
}

FileReplacement::~FileReplacement() {
    if (descriptor >= 0) close(descriptor);
    if (!beside.empty()) unlink(beside.c_str());
}

void FileReplacement::Write(std::string_view bytes) {
    while (!bytes.empty()) {
        const ssize_t written = write(descriptor, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written < 0) Fail(errno);
        bytes.remove_prefix(static_cast<size_t>(written));
    }
}

void FileReplacement::Sync() {
    if (fdatasync(descriptor) != 0) Fail(errno);
    isSynced = true;
}

void FileReplacement::Commit() {
    // Check the result of close, because a full disk might not be reported earlier.
    if (close(std::exchange(descriptor, -1)) != 0) Fail(errno);
    if (rename(beside.c_str(), target.c_str()) != 0) Fail(errno);
    beside.clear();
    if (isSynced) SyncFolder();
}

// Flushes the folder to disk, so that the new file name survives a power cut.
void FileReplacement::SyncFolder() const {
    const std::string folder = target.has_parent_path() ? target.parent_path().string() : ".";
    const int handle = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (handle < 0) return;
    fsync(handle);
    close(handle);
}

void FileReplacement::Fail(int error) const {
    throw DataError(target.string() + ": the file cannot be written: " + std::strerror(error));
}

}  // namespace Platform
