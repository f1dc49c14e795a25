#pragma once

#include <filesystem>
#include <string>

namespace Backend {

// For developers: changes what the back-end of a folder knows, also while it runs, as if it had happened before. Throws
// a DatabaseError for SQL that is none.
void RunScript(const std::filesystem::path& dataFolder, const std::string& statements);

}  // namespace Backend
