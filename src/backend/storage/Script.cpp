#include "backend/storage/Script.h"

#include "backend/storage/Database.h"

namespace Backend {

void RunScript(const std::filesystem::path& dataFolder, const std::string& statements) {
    const Connection connection = Connect(dataFolder / "backend.db", std::chrono::seconds(30), IfMissing::Fail);
    if (sqlite3_exec(connection.get(), statements.c_str(), nullptr, nullptr, nullptr) != SQLITE_OK)
        Fail(connection.get());
}

}  // namespace Backend
