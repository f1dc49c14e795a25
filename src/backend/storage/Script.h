#pragma once

#include <filesystem>
#include <string>

namespace Backend {

// For developers: runs SQL statements on the database in a back-end's data folder, even while that back-end is running.
// Throws a DatabaseError if the SQL is invalid.
void RunScript(const std::filesystem::path& dataFolder, const std::string& statements);

}  // namespace Backend
