#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace Marrowvale {

// A folder of encrypted files. Their names are hashed, so that they don't reveal the content, either.
class EncryptedFiles {
public:
    explicit EncryptedFiles(std::filesystem::path folder) : folder(std::move(folder)) {}

    // Throws a DataError and keeps the previous file if the new one can't be written.
    void Write(std::string_view name, std::string_view bytes) const;
    // Returns nothing if the file doesn't exist or can't be decrypted. Logs an error in the second case.
    std::optional<std::string> Read(std::string_view name) const;
    void Remove(std::string_view name) const;

private:
    std::filesystem::path PathOf(std::string_view name) const;

    std::filesystem::path folder;
};

}  // namespace Marrowvale
