#pragma once

#include <sqlite3.h>

#include <filesystem>

#include "core/security/SafetyCopy.h"

namespace Backend {

// Beside a small database lies a copy of its file, for when that is damaged.
class DatabaseCopy {
public:
    explicit DatabaseCopy(std::filesystem::path path);

    // Call before opening the database. Replaces a damaged file with its copy and keeps the damaged one under another
    // name. If the last process was killed, its log is still there, and an up-to-date copy plus that log is complete.
    // Deletes copy and log if somebody has put another database in place, for example from their other computer.
    // Throws a DataError and changes nothing if the file can't be read, for example because the disk is full.
    void ReplaceDamaged() const;
    // From now on the database changes without its copy, until that is kept again.
    void Neglect() const;
    enum class Outcome { Copied, Failed, NeedsRestart };
    // Copies the database as this connection sees it. Failures are only logged. Returns NeedsRestart if the database is
    // damaged and the next start can replace it with the last copy.
    Outcome Keep(sqlite3& connection) const;
    // The same for a database that goes on changing without its copy.
    Outcome Renew(sqlite3& connection) const;
    // Once the last connection has ended.
    void KeepClosed() const;

private:
    bool IsSmall() const;
    void DeleteFormerFiles() const;

    const std::filesystem::path path, log, index;
    const std::filesystem::path mark;  // lies there while the copy is neglected
    const Marrowvale::SafetyCopy copy;
};

}  // namespace Backend
