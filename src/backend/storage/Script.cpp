#include "backend/storage/Script.h"

#include "backend/storage/Database.h"

namespace Backend {

void RunScript(const std::filesystem::path& dataFolder, const std::string& statements) {
    sqlite3* opened = nullptr;
    int result = sqlite3_open_v2((dataFolder / "backend.db").c_str(), &opened, SQLITE_OPEN_READWRITE, nullptr);
    const std::unique_ptr<sqlite3, decltype(&sqlite3_close)> connection(opened, sqlite3_close);
    sqlite3_busy_timeout(opened, 1000);
    if (result == SQLITE_OK) result = sqlite3_exec(opened, statements.c_str(), nullptr, nullptr, nullptr);
    if (result != SQLITE_OK) throw DatabaseError(std::string("database: ") + sqlite3_errmsg(opened));
}

}  // namespace Backend
