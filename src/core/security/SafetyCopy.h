#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace Marrowvale {

// A backup copy next to a file, in case the disk damages the file. The backup contains its own checksum.
class SafetyCopy {
public:
    explicit SafetyCopy(const std::filesystem::path& original) : original(original), path(original.string() + ".bkp") {}

    // Returns the backup's content if the disk has probably damaged the file. This is the case if the file is missing
    // or empty, or if only a small part of it differs from the backup. If the differences are larger, somebody has
    // probably edited or replaced the file.
    std::optional<std::string> FindDamaged() const;
    // Replaces an unreadable file with its backup. Keeps the unreadable content in a file with ".damaged" appended to
    // its name. Returns false if there is no intact backup. Throws a DataError and doesn't change the file if the disk
    // has no room for both versions.
    bool Restore() const;
    // Returns true if Restore would succeed now: there is an intact backup, and the disk has room for both versions.
    bool CanRestore() const;
    // Updates the backup if the file has changed. Throws a DataError on failure.
    void Keep() const;
    void Keep(std::string_view bytes) const;  // if the file is in use, pass its content here
    void Remove() const;

private:
    // Reads the backup. Returns nothing if the backup is missing or damaged.
    std::optional<std::string> Read() const;

    const std::filesystem::path original, path;
};

}  // namespace Marrowvale
