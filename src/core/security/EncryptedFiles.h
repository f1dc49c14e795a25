#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace Marrowvale {

// Files of a folder that tell neither by their names nor by their content what they are.
class EncryptedFiles {
public:
    explicit EncryptedFiles(std::filesystem::path folder) : folder(std::move(folder)) {}

    // Throws a DataError when it cannot be written; the previous file stays then.
    void Write(std::string_view name, std::string_view bytes) const;
    // Nothing when there is none, or, after a line in the log, when it cannot be decrypted.
    std::optional<std::string> Read(std::string_view name) const;
    void Remove(std::string_view name) const;

private:
    std::filesystem::path PathOf(std::string_view name) const;

    std::filesystem::path folder;
};

}  // namespace Marrowvale
