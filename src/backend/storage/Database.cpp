#include "backend/storage/Database.h"

#include <condition_variable>
#include <mutex>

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

// What was written stands in a log first. Bringing it into the file waits for the disk, which nobody else should.
void KeepLogShort(const std::stop_token& stop, const Connection& connection) {
    constexpr std::chrono::seconds Pause(1);
    std::mutex mutex;
    std::condition_variable_any sleep;
    std::unique_lock lock(mutex);
    while (!sleep.wait_for(lock, stop, Pause, [&] { return stop.stop_requested(); })) {
        sqlite3_wal_checkpoint_v2(connection.get(), nullptr, SQLITE_CHECKPOINT_PASSIVE, nullptr, nullptr);
    }
}

}  // namespace

bool Rows::Next() {
    const int result = sqlite3_step(statement.get());
    if (result != SQLITE_ROW && result != SQLITE_DONE) Fail(sqlite3_db_handle(statement.get()));
    return result == SQLITE_ROW;
}

std::string Rows::Text(int column) const {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement.get(), column));
    return text ? std::string(text, static_cast<size_t>(sqlite3_column_bytes(statement.get(), column))) : std::string();
}

Database::Database(const std::filesystem::path& path) {
    if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path());
    connection = Open(path);
    Run("PRAGMA journal_mode = WAL");
    Run("PRAGMA synchronous = NORMAL");
    Run("PRAGMA cache_size = -65536");  // in KiB: thousands of players
    if (path == ":memory:") return;
    Run("PRAGMA wal_autocheckpoint = 0");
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
