#pragma once

#include <sqlite3.h>

#include <filesystem>

#include "core/security/SafetyCopy.h"

namespace Backend {

// The backup copy of a small database file, in the same folder. It's used if the database file is damaged.
class DatabaseCopy {
public:
    explicit DatabaseCopy(std::filesystem::path path);

    // Replaces a damaged database file with its copy. Call this before opening the database.
    //
    // Keeps the damaged file under another name. If the previous process was killed, its log still exists, and the
    // changes in it are added to the copy. Deletes the copy and the log if somebody has replaced the database, for
    // example with the one from another computer. Throws a DataError and changes nothing if the file can't be read.
    void ReplaceDamaged() const;
    // Marks the copy as outdated, because the database will change without updating the copy. Keep removes this mark.
    void MarkOutdated() const;
    enum class Outcome { Copied, Failed, NeedsRestart };
    // Copies the database as this connection sees it. Failures are only logged. Returns NeedsRestart if the database is
    // damaged and the next start can replace it with the last copy.
    Outcome Keep(sqlite3& connection) const;
    // Like Keep, but doesn't remove the mark, because the database will go on changing without updating the copy.
    Outcome Renew(sqlite3& connection) const;
    // Updates the copy. Call this after the last connection has been closed.
    void KeepClosed() const;

private:
    bool IsSmall() const;
    void DeleteFormerFiles() const;

    const std::filesystem::path path, log, index;
    const std::filesystem::path mark;  // this file exists while the copy is outdated
    const Marrowvale::SafetyCopy copy;
};

}  // namespace Backend
