#include "backend/storage/DatabaseCopy.h"

#include <fstream>

#include "backend/storage/Connection.h"
#include "backend/storage/Database.h"
#include "core/logging/ExceptionReports.h"
#include "core/logging/Logger.h"
#include "platform/data/Files.h"

namespace Backend {

namespace {

// Returns false only if the database was read and its content is invalid. Throws a DatabaseError for any other error,
// such as a full disk, because such an error says nothing about the content.
bool IsSound(sqlite3& connection) {
    const auto read = [](void* isSound, int, char** columns, char**) {
        *static_cast<bool*>(isSound) = std::string_view(columns[0]) == "ok";
        return 0;
    };
    bool isSound = false;
    sqlite3_db_release_memory(&connection);  // so that the check reads the file and not this connection's cache
    const int result = sqlite3_exec(&connection, "PRAGMA quick_check(1)", read, &isSound, nullptr);
    if (result == SQLITE_CORRUPT || result == SQLITE_NOTADB) return false;
    if (result != SQLITE_OK) Fail(&connection);
    return isSound;
}

// Returns true if the database was closed cleanly. In this case, SQLite has merged the write-ahead log into the file
// and turned the log off, which the file's header shows.
bool WasClosedCleanly(const std::filesystem::path& path) {
    constexpr std::streamoff WriteVersion = 18;
    constexpr int WithoutLog = 1;
    std::ifstream file(path, std::ios::binary);
    return file.seekg(WriteVersion).get() == WithoutLog;
}

bool HasContent(const std::filesystem::path& path) {
    std::error_code missing;
    const uintmax_t size = std::filesystem::file_size(path, missing);
    return !missing && size > 0;
}

// Checks the database file together with its write-ahead log. Leaves the log as it is.
bool IsSound(const std::filesystem::path& path) {
    if (!HasContent(path)) return false;
    const Connection connection = Connect(path, std::chrono::seconds(1), IfMissing::Fail);
    sqlite3_db_config(connection.get(), SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
    return IsSound(*connection);
}

}  // namespace

DatabaseCopy::DatabaseCopy(std::filesystem::path file)
    : path(std::move(file)),
      log(path.string() + "-wal"),
      index(path.string() + "-shm"),
      mark(path.string() + "-neglected"),
      copy(path) {}

bool DatabaseCopy::IsSmall() const {
    constexpr uintmax_t Small = 64 * 1024 * 1024;
    std::error_code missing;
    const uintmax_t size = std::filesystem::file_size(path, missing);
    return missing || size <= Small;
}

// A database that was closed cleanly has no write-ahead log. So if there still is one, it belongs to another database,
// which this file has replaced.
bool DatabaseCopy::HasFormerLog() const { return WasClosedCleanly(path) && std::filesystem::exists(log); }

void DatabaseCopy::MarkOutdated() const { Platform::WriteFile(mark, ""); }

void DatabaseCopy::ReplaceDamaged() const {
    if (HasFormerLog()) DeleteFormerFiles();
    if (!IsSmall()) return Logger::LogWarning("The database is too large for automatic copies. Back it up yourself");
    const bool wasKeptInTime = !std::filesystem::exists(mark);
    // SQLite's own check doesn't find all damage. So if the copy is up to date, compare the file with the copy, too.
    const bool isComplete = wasKeptInTime || !std::filesystem::exists(log);
    if ((!isComplete || !copy.FindDamaged()) && IsSound(path)) return;
    if (!copy.Restore()) {
        if (HasContent(path))
            Logger::LogError("The database is damaged, and there is no backup copy: {Path}", path.string());
        return;
    }
    Logger::LogWarning("The database was damaged and has been replaced by its backup copy");
    std::filesystem::remove(index);  // it belonged to the damaged file
    if (!std::filesystem::exists(log) || (wasKeptInTime && IsSound(path))) return;
    std::filesystem::rename(log, log.string() + ".damaged");
    std::filesystem::remove(index);
}

DatabaseCopy::Outcome DatabaseCopy::Keep(sqlite3& connection) const {
    const Outcome outcome = Renew(connection);
    std::error_code stays;  // if this fails, the copy still counts as outdated
    if (outcome == Outcome::Copied) std::filesystem::remove(mark, stays);
    return outcome;
}

DatabaseCopy::Outcome DatabaseCopy::Renew(sqlite3& connection) const try {
    if (!IsSmall()) return Outcome::Failed;
    if (!IsSound(connection)) {
        // Ask for a restart only if the next start can restore the copy. Otherwise, it would only find the same damage
        // again.
        if (copy.CanRestore()) {
            Logger::LogError("The database is damaged. The next start restores its copy");
            return Outcome::NeedsRestart;
        }
        Logger::LogError("The database is damaged, and has no copy or no room on the disk to restore it");
        return Outcome::Failed;
    }
    // Read the file through SQLite. If this process opened and closed the file itself, SQLite's connections would lose
    // their locks.
    sqlite3_int64 size = 0;
    const std::unique_ptr<unsigned char, decltype(&sqlite3_free)> bytes(
        sqlite3_serialize(&connection, "main", &size, 0), sqlite3_free);
    if (!bytes) return Outcome::Failed;
    copy.Keep({reinterpret_cast<const char*>(bytes.get()), static_cast<size_t>(size)});
    return Outcome::Copied;
} catch (const std::exception& error) {
    Marrowvale::LogException(error, "The database's backup copy could not be updated");
    return Outcome::Failed;
}

void DatabaseCopy::KeepClosed() const try {
    if (HasFormerLog()) return;  // opening the new file would merge this log into it; the next start deletes the log
    const Connection connection = Connect(path, std::chrono::seconds(1), IfMissing::Fail);
    // Turn off the write-ahead log, so that SQLite increments a counter on the file's first page with each change. If
    // somebody edits the closed database with another program, the counter shows that this was an intended change.
    // Otherwise, the change could be mistaken for damage.
    sqlite3_exec(connection.get(), "PRAGMA journal_mode = DELETE", nullptr, nullptr, nullptr);
    Keep(*connection);
} catch (const DatabaseError& error) {
    Marrowvale::LogException(error, "The database's backup copy could not be updated");
}

void DatabaseCopy::DeleteFormerFiles() const {
    for (const auto& file : {log, index, mark}) std::filesystem::remove(file);
    copy.Remove();
}

}  // namespace Backend
