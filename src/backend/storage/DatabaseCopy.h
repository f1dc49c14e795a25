#pragma once

#include <sqlite3.h>

#include <filesystem>

#include "core/security/SafetyCopy.h"

namespace Backend {

// The backup copy of a small database file, in the same folder. If the database file is damaged, the copy replaces it.
class DatabaseCopy {
public:
    explicit DatabaseCopy(std::filesystem::path path);

    // If the database file is damaged, replaces it with its copy. Call this before opening the database. Throws a
    // DataError and changes nothing if the file can't be read.
    //
    // - The damaged file is kept under another name.
    // - If the previous process was killed, SQLite's write-ahead log still exists. Its changes are added to the copy if
    //   the copy was up to date. Otherwise, the log is kept under another name, too.
    // - If somebody has replaced the database file, for example with the one from another computer, the copy and the
    //   log belong to the former file. They are deleted.
    void ReplaceDamaged() const;
    // Marks the copy as outdated. Call this before the first change to the database, unless the copy is updated after
    // each change.
    void MarkOutdated() const;
    enum class Outcome { Copied, Failed, NeedsRestart };
    // Updates the copy with the content that this connection sees. If this succeeds, the copy no longer counts as
    // outdated. Errors are only logged. Returns NeedsRestart if the database is damaged and the next start can replace
    // it with the last copy.
    Outcome Keep(sqlite3& connection) const;
    // Like Keep, but the copy still counts as outdated. Call this if the database will change again without updating
    // the copy.
    Outcome Renew(sqlite3& connection) const;
    // Updates the copy. Call this after the last connection has been closed.
    void KeepClosed() const;

private:
    bool IsSmall() const;
    bool HasFormerLog() const;
    void DeleteFormerFiles() const;

    const std::filesystem::path path, log, index;
    const std::filesystem::path mark;  // this file exists while the copy is outdated
    const Marrowvale::SafetyCopy copy;
};

}  // namespace Backend
