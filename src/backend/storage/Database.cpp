#include "backend/storage/Database.h"

namespace Backend {

namespace {

[[noreturn]] void Fail(sqlite3* connection) {
    throw DatabaseError(std::string("database: ") + sqlite3_errmsg(connection));
}

}  // namespace

bool Rows::Next() {
    const int result = sqlite3_step(statement.get());
    if (result != SQLITE_ROW && result != SQLITE_DONE) Fail(sqlite3_db_handle(statement.get()));
    return result == SQLITE_ROW;
}

std::string Rows::Text(int column) const {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement.get(), column));
    return text ? std::string(text, static_cast<size_t>(sqlite3_column_bytes(statement.get(), column)))
                : std::string();
}

Database::Database(const std::filesystem::path& path) {
    if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path());
    sqlite3* opened = nullptr;
    const int result = sqlite3_open(path.c_str(), &opened);
    connection.reset(opened);
    if (result != SQLITE_OK) throw DatabaseError(path.string() + ": " + sqlite3_errstr(result));
    sqlite3_busy_timeout(opened, 1000);
    Run("PRAGMA journal_mode = WAL");
    Run("PRAGMA synchronous = NORMAL");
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
    sqlite3* connection = database.connection.get();
    // Some failures, such as a full disk, have rolled back already.
    if (!sqlite3_get_autocommit(connection)) sqlite3_exec(connection, "ROLLBACK", nullptr, nullptr, nullptr);
}

}  // namespace Backend
