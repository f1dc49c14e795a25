#pragma once

#include <filesystem>
#include <string>
#include <string_view>

#include "platform/data/DataError.h"

namespace Platform {

// Reads a whole file; throws a DataError when that cannot be done.
std::string ReadFile(const std::filesystem::path& path);

enum class Readers { Owner, Everybody };

// Replaces a file as a whole: it is written beside the target and takes its place only once it is complete. Whatever
// goes wrong is a DataError, and the previous file stays. Missing folders are made. What is published, such as to a web
// server, must be readable for everybody.
void WriteFile(const std::filesystem::path& path, std::string_view bytes, Readers readers = Readers::Owner);

// A file beside the target that takes its place when it is committed and goes away when it is not.
class FileReplacement {
public:
    explicit FileReplacement(std::filesystem::path target, Readers readers = Readers::Owner);
    FileReplacement(const FileReplacement&) = delete;
    ~FileReplacement();

    void Write(std::string_view bytes);
    // So that what was written outlives a power cut, once it is committed. It takes some milliseconds.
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
