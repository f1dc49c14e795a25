#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace Marrowvale {

// A copy beside a file, with a digest of itself, for when the disk has damaged it.
class SafetyCopy {
public:
    explicit SafetyCopy(const std::filesystem::path& original) : original(original), path(original.string() + ".bkp") {}

    // What the file held when it was kept, if a single byte of it is another now, or a single page of the disk, or
    // nothing is left of it. Whoever edits the file, or puts another in its place, changes more, or its first page.
    std::optional<std::string> FindDamaged() const;
    // For a file that makes no sense any more: the copy takes its place, and it stays beside that with ".damaged" at
    // its end. False without a copy that is sound. Throws a DataError, and leaves the file, when there is no room for
    // both.
    bool Restore() const;
    // Whether `Restore` would succeed now: the copy is sound, and the disk has room for both files.
    bool CanRestore() const;
    // Writes the copy anew where the file has changed. Throws a DataError when that cannot be done.
    void Keep() const;
    void Keep(std::string_view bytes) const;  // the file's, which may be in use
    void Remove() const;

private:
    // Nothing without a copy that is sound.
    std::optional<std::string> Read() const;

    const std::filesystem::path original, path;
};

}  // namespace Marrowvale
