#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace Marrowvale {

// A folder of encrypted files. Their names are hashed, so that the names don't reveal what the files contain.
class EncryptedFiles {
public:
    explicit EncryptedFiles(std::filesystem::path folder) : folder(std::move(folder)) {}

    // Writes an encrypted file. On failure, throws a DataError and keeps the previous file.
    void Write(std::string_view name, std::string_view bytes) const;
    // Returns nothing if the file doesn't exist. If it can't be decrypted, logs an error and returns nothing.
    std::optional<std::string> Read(std::string_view name) const;
    void Remove(std::string_view name) const;

private:
    std::filesystem::path PathOf(std::string_view name) const;

    std::filesystem::path folder;
};

}  // namespace Marrowvale
