#pragma once

#include <filesystem>
#include <optional>
#include <string>

namespace Marrowvale {

// A copy beside a file, with a digest of itself, for when a byte changes on the disk.
class SafetyCopy {
public:
    explicit SafetyCopy(const std::filesystem::path& original) : original(original), path(original.string() + ".bkp") {}

    // What the file held when it was kept, if a single byte of it is another now or nothing is left of it. Whoever
    // edits the file, or puts another in its place, changes more.
    std::optional<std::string> FindDamaged() const;
    // Writes the copy anew where the file has changed. Throws a DataError when that cannot be done.
    void Keep() const;

private:
    // Nothing without a copy that is sound.
    std::optional<std::string> Read() const;

    const std::filesystem::path original, path;
};

}  // namespace Marrowvale
