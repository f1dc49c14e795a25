#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace Marrowvale {

// A backup next to a file, in case the disk damages the file. The backup contains its own checksum.
class SafetyCopy {
public:
    explicit SafetyCopy(const std::filesystem::path& original) : original(original), path(original.string() + ".bkp") {}

    // Returns the content of the backup if the file looks damaged by the disk: it's empty or missing, or only a single
    // byte or a single 4 KB page differs. If someone edits or replaces the file, the first page or several pages
    // change, so the file doesn't count as damaged.
    std::optional<std::string> FindDamaged() const;
    // Replaces a file that can't be read any more by its backup, and keeps the old content in a file with ".damaged"
    // appended to its name. Returns false if there is no intact backup. Throws a DataError and leaves the file
    // unchanged if the disk has no room for both.
    bool Restore() const;
    // Updates the backup if the file has changed. Throws a DataError if that fails.
    void Keep() const;
    void Keep(std::string_view bytes) const;  // takes the file's content, in case the file is in use
    void Remove() const;

private:
    // Returns nothing if there is no intact backup.
    std::optional<std::string> Read() const;

    const std::filesystem::path original, path;
};

}  // namespace Marrowvale
