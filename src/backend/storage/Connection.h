#pragma once

#include <sqlite3.h>

#include <chrono>
#include <filesystem>
#include <memory>

namespace Backend {

using Connection = std::unique_ptr<sqlite3, decltype(&sqlite3_close)>;

// Connect opens a database file, and creates a missing one if IfMissing::Make is passed. If other connections have
// locked the database, statements wait for at most `patience`. Throws a DatabaseError if the file can't be opened.
enum class IfMissing { Make, Fail };
Connection Connect(const std::filesystem::path& path, std::chrono::milliseconds patience, IfMissing ifMissing);

// Throws a DatabaseError with the connection's last error message.
[[noreturn]] void Fail(sqlite3* connection);

}  // namespace Backend
