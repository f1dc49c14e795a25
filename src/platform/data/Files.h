#pragma once

#include <filesystem>
#include <string>
#include <string_view>

#include "platform/data/DataError.h"

namespace Platform {

// Reads a whole file; throws a DataError when that cannot be done.
std::string ReadFile(const std::filesystem::path& path);

enum class Readers { Owner, Everybody };

// Replaces a file atomically: writes a temporary file beside the target and renames it once it is complete. Creates
// missing folders. On failure, throws a DataError and keeps the previous file. Published files, such as those for a web
// server, need Readers::Everybody.
void WriteFile(const std::filesystem::path& path, std::string_view bytes, Readers readers = Readers::Owner);

// A temporary file beside the target. Commit replaces the target with it; without Commit, the destructor deletes it.
class FileReplacement {
public:
    explicit FileReplacement(std::filesystem::path target, Readers readers = Readers::Owner);
    FileReplacement(const FileReplacement&) = delete;
    ~FileReplacement();

    void Write(std::string_view bytes);
    // Flushes the data to disk, so that it survives a power cut once it is committed. Takes a few milliseconds.
    void Sync();
    void Commit();

private:
    void SyncFolder() const;
    [[noreturn]] void Fail(int error) const;

    std::filesystem::path target;
    std::filesystem::path beside;
    int descriptor;
    bool isSynced = false;
};

}  // namespace Platform
