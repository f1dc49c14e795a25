#pragma once

#include <sqlite3.h>

#include <filesystem>

#include "core/security/SafetyCopy.h"

namespace Backend {

// Beside a small database lies a copy of its file, for when that is damaged.
class DatabaseCopy {
public:
    explicit DatabaseCopy(std::filesystem::path path);

    // Before the database is opened: the copy takes the place of a file that makes no sense, which stays under another
    // name. Of a killed process there is also a log. Together with it a copy that was always kept in time tells all.
    // Throws a DataError when the file cannot be read, such as on a full disk; then it keeps its place.
    void ReplaceDamaged() const;
    // From now on the database changes without its copy, until that is kept again.
    void Neglect() const;
    // Of a sound database, as the connection sees it. A failure is only logged.
    void Keep(sqlite3& connection) const;
    // The same while the copy goes on being neglected. Tells whether there is one.
    bool Renew(sqlite3& connection) const;
    // Once the last connection has ended.
    void KeepClosed() const;
    // Another database lies there now: what belonged to the former one goes, or it would be taken for the new one's.
    void Forget() const;

private:
    bool IsSmall() const;

    const std::filesystem::path path, log, index;
    const std::filesystem::path mark;  // lies there while the copy is neglected
    const Marrowvale::SafetyCopy copy;
};

}  // namespace Backend
