#include "backend/storage/Database.h"

#include <condition_variable>
#include <mutex>

#include "core/logging/Logger.h"
#include "core/security/SafetyCopy.h"
#include "platform/data/Files.h"

namespace Backend {

namespace {

[[noreturn]] void Fail(sqlite3* connection) {
    throw DatabaseError(std::string("database: ") + sqlite3_errmsg(connection));
}

using Connection = std::unique_ptr<sqlite3, decltype(&sqlite3_close)>;

Connection Open(const std::filesystem::path& path) {
    sqlite3* opened = nullptr;
    const int result = sqlite3_open(path.c_str(), &opened);
    Connection connection(opened, sqlite3_close);
    if (result != SQLITE_OK) throw DatabaseError(path.string() + ": " + sqlite3_errstr(result));
    sqlite3_busy_timeout(opened, 1000);
    return connection;
}

// What was written stands in a log first. Bringing it into the file waits for the disk, which nobody else should. What
// is in the file outlives a power cut.
void KeepLogShort(const std::stop_token& stop, const Connection& connection) {
    constexpr std::chrono::seconds Pause(1);
    constexpr int LongLog = 16 * 1024;  // pages
    // A connection that has read nothing knows of no log.
    sqlite3_exec(connection.get(), "SELECT count(*) FROM sqlite_schema", nullptr, nullptr, nullptr);
    std::mutex mutex;
    std::condition_variable_any sleep;
    std::unique_lock lock(mutex);
    while (!sleep.wait_for(lock, stop, Pause, [&] { return stop.stop_requested(); })) {
        int pages = 0;
        sqlite3_wal_checkpoint_v2(connection.get(), nullptr, SQLITE_CHECKPOINT_PASSIVE, &pages, nullptr);
        // While others go on writing, the log never comes to its end by itself. Now there is little left of it.
        if (pages > LongLog)
            sqlite3_wal_checkpoint_v2(connection.get(), nullptr, SQLITE_CHECKPOINT_TRUNCATE, nullptr, nullptr);
    }
}

bool IsSmallAndClosed(const std::filesystem::path& path) {
    constexpr uintmax_t Small = 64 * 1024 * 1024;
    std::error_code missing;
    const uintmax_t size = std::filesystem::file_size(path, missing);
    return (missing || size <= Small) && !std::filesystem::exists(path.string() + "-wal");
}

void Mend(const std::filesystem::path& path) {
    if (!IsSmallAndClosed(path)) return;
    const auto good = Marrowvale::SafetyCopy(path).FindDamaged();
    if (!good) return;
    Logger::LogWarning("The database was damaged; its copy takes its place");
    Platform::WriteFile(path, *good);
}

}  // namespace

Database::Guard::~Guard() {
    if (path.empty() || !IsSmallAndClosed(path)) return;
    try {
        Marrowvale::SafetyCopy(path).Keep();
    } catch (const std::exception& error) {
        Logger::LogError(error, "There is no copy of the database");
    }
}

bool Rows::Next() {
    const int result = sqlite3_step(statement.get());
    if (result != SQLITE_ROW && result != SQLITE_DONE) Fail(sqlite3_db_handle(statement.get()));
    return result == SQLITE_ROW;
}

std::string Rows::Text(int column) const {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement.get(), column));
    return text ? std::string(text, static_cast<size_t>(sqlite3_column_bytes(statement.get(), column))) : std::string();
}

Database::Database(const std::filesystem::path& path, Safety safety) {
    if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path());
    if (path != ":memory:") Mend(path);
    connection = Open(path);
    Run("PRAGMA journal_mode = WAL");
    Run(safety == Safety::EveryChange ? "PRAGMA synchronous = FULL" : "PRAGMA synchronous = NORMAL");
    Run("PRAGMA cache_size = -65536");  // in KiB: thousands of players
    if (path == ":memory:") return;
    Run("PRAGMA wal_autocheckpoint = 0");
    guard.path = path;
    keeper = std::jthread(KeepLogShort, Open(path));
}

Rows::Statement Database::Prepare(std::string_view sql) {
    auto known = statements.find(sql);
    if (known == statements.end()) known = statements.emplace(sql, Rows::Idle()).first;
    Rows::Idle& idle = known->second;
    if (!idle.empty()) {
        sqlite3_stmt* statement = idle.back().release();
        idle.pop_back();
        return {statement, {&idle}};
    }
    sqlite3_stmt* prepared = nullptr;
    if (sqlite3_prepare_v2(connection.get(), sql.data(), static_cast<int>(sql.size()), &prepared, nullptr) !=
        SQLITE_OK) {
        Fail(connection.get());
    }
    return {prepared, {&idle}};
}

Transaction::~Transaction() {
    // Some failures, such as a full disk, have rolled back already: then this does nothing.
    if (isOpen)
        sqlite3_exec(database.connection.get(), "ROLLBACK TO changes; RELEASE changes", nullptr, nullptr, nullptr);
}

}  // namespace Backend
