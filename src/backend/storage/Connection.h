#pragma once

#include <sqlite3.h>

#include <chrono>
#include <filesystem>
#include <memory>

namespace Backend {

using Connection = std::unique_ptr<sqlite3, decltype(&sqlite3_close)>;

// To a database's file, which must be there unless it may be made. Waits so long for others who write. Throws a
// DatabaseError.
enum class IfMissing { Make, Fail };
Connection Connect(const std::filesystem::path& path, std::chrono::milliseconds patience, IfMissing ifMissing);

// Throws a DatabaseError that says what went wrong last.
[[noreturn]] void Fail(sqlite3* connection);

}  // namespace Backend
