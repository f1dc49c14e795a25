#include "backend/storage/Connection.h"

#include <cstring>

#include "backend/storage/Database.h"

namespace Backend {

Connection Connect(const std::filesystem::path& path, std::chrono::milliseconds patience, IfMissing ifMissing) {
    sqlite3* opened = nullptr;
    const int flags = SQLITE_OPEN_READWRITE | (ifMissing == IfMissing::Make ? SQLITE_OPEN_CREATE : 0);
    const int result = sqlite3_open_v2(path.c_str(), &opened, flags, nullptr);
    Connection connection(opened, sqlite3_close);
    if (result != SQLITE_OK) throw DatabaseError(path.string() + ": " + sqlite3_errstr(result));
    sqlite3_busy_timeout(opened, static_cast<int>(patience.count()));
    return connection;
}

void Fail(sqlite3* connection) {
    std::string text = std::string("database: ") + sqlite3_errmsg(connection);
    // Add the system's error message, because for a full disk, SQLite only says "disk I/O error".
    const int code = sqlite3_errcode(connection);
    if (code == SQLITE_IOERR || code == SQLITE_CANTOPEN)
        text.append(": ").append(std::strerror(sqlite3_system_errno(connection)));
    throw DatabaseError(text);
}

}  // namespace Backend
