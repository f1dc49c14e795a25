#pragma once

#include "backend/storage/Database.h"

namespace App {

// Changes what a running back-end knows, as if it had happened before.
inline void ChangeBackend(const std::filesystem::path& folder, const std::string& sql) {
    Backend::Database(folder / "backend.db").RunAll(sql);
}

}  // namespace App
