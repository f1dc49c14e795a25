#pragma once

#include <gtest/gtest.h>
#include <sqlite3.h>

#include <filesystem>

namespace App {

// Changes what a running back-end knows, as if it had happened before.
inline void ChangeBackend(const std::filesystem::path& folder, const char* sql) {
    sqlite3* file = nullptr;
    sqlite3_open((folder / "backend.db").c_str(), &file);
    sqlite3_busy_timeout(file, 1000);
    char* error = nullptr;
    EXPECT_EQ(sqlite3_exec(file, sql, nullptr, nullptr, &error), SQLITE_OK) << error;
    sqlite3_free(error);
    sqlite3_close(file);
}

}  // namespace App
