#pragma once

#include <sqlite3.h>

#include <concepts>
#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>

namespace Backend {

// One row after the other of what a statement finds.
class Rows {
public:
    // False after the last one.
    bool Next();
    int64_t Integer(int column) const { return sqlite3_column_int64(statement.get(), column); }
    std::string Text(int column) const;

private:
    friend class Database;
    using Statement = std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)>;
    explicit Rows(Statement statement) : statement(std::move(statement)) {}

    Statement statement;
};

// The back-end's file. What goes wrong with it is a DataError.
class Database {
public:
    // ":memory:" for one that is not kept.
    explicit Database(const std::filesystem::path& path);

    // Values take the places of the question marks, and never become part of the statement.
    //
    //     database.Run("UPDATE players SET coins = ? WHERE id = ?", 100, id);
    //
    // Tells how many rows have changed.
    template <class... Values>
    int Run(std::string_view sql, const Values&... values) {
        Rows rows = Find(sql, values...);
        while (rows.Next()) {
        }
        return sqlite3_changes(connection.get());
    }
    template <class... Values>
    Rows Find(std::string_view sql, const Values&... values) {
        Rows rows(Prepare(sql));
        int place = 0;
        (Bind(*rows.statement, ++place, values), ...);
        return rows;
    }

private:
    Rows::Statement Prepare(std::string_view sql);
    static void Bind(sqlite3_stmt& statement, int place, const std::string& value) {
        sqlite3_bind_text(&statement, place, value.data(), static_cast<int>(value.size()), SQLITE_TRANSIENT);
    }
    static void Bind(sqlite3_stmt& statement, int place, std::integral auto value) {
        sqlite3_bind_int64(&statement, place, static_cast<int64_t>(value));
    }

    std::unique_ptr<sqlite3, decltype(&sqlite3_close)> connection{nullptr, sqlite3_close};
};

}  // namespace Backend
