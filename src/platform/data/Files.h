#pragma once

#include <filesystem>
#include <string>
#include <string_view>

#include "platform/data/DataError.h"

namespace Platform {

// Reads a whole file. Throws a DataError if this fails.
std::string ReadFile(const std::filesystem::path& path);

enum class Readers { Owner, Everybody };

// Replaces a file atomically: writes a temporary file beside the target and renames it when it is complete. Creates
// missing folders. On failure, throws a DataError and keeps the previous file. Use Readers::Everybody for published
// files, such as those of a web server.
void WriteFile(const std::filesystem::path& path, std::string_view bytes, Readers readers = Readers::Owner);

// A temporary file beside the target. Commit replaces the target with it. If Commit isn't called, the destructor
// deletes the temporary file.
class FileReplacement {
public:
    explicit FileReplacement(std::filesystem::path target, Readers readers = Readers::Owner);
    FileReplacement(const FileReplacement&) = delete;
    ~FileReplacement();

    void Write(std::string_view bytes);
    // Flushes the data to disk, which takes a few milliseconds. Call this before Commit if the new file must survive a
    // power cut.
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
