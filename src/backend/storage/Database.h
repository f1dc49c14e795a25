#pragma once

#include <atomic>
#include <concepts>
#include <cstdint>
#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "backend/storage/Connection.h"
#include "core/util/SimpleJson.h"
#include "platform/data/JsonRecord.h"

namespace Backend {

// An error in the back-end's database, as opposed to an error in a request.
class DatabaseError : public Platform::DataError {
public:
    using DataError::DataError;
};

// Whether the database's file seems to be damaged. Written by the database and by the thread that updates the backup
// copy.
struct DatabaseDamage {
    void Note(int result) {
        if (result == SQLITE_CORRUPT || result == SQLITE_NOTADB) isSuspected = true;
    }

    std::atomic<bool> isSuspected = false;   // a statement has failed because of damage
    std::atomic<bool> needsRestart = false;  // damage is confirmed, and the next start will restore the backup copy
};

// The result of a query, one row at a time.
class Rows {
public:
    // Moves to the next row. Returns false after the last one.
    bool Next();
    int64_t Integer(int column) const { return sqlite3_column_int64(statement.get(), column); }
    std::string Text(int column) const;

private:
    friend class Database;
    // Prepared statements that aren't in use and can be used again.
    using Idle = std::vector<std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)>>;
    struct GiveBack {
        Idle* idle;
        DatabaseDamage* damage;
        void operator()(sqlite3_stmt* statement) const {
            damage->Note(sqlite3_reset(statement));  // sqlite3_reset returns the last step's error
            sqlite3_clear_bindings(statement);
            idle->emplace_back(statement, sqlite3_finalize);
        }
    };
    using Statement = std::unique_ptr<sqlite3_stmt, GiveBack>;
    explicit Rows(Statement statement) : statement(std::move(statement)) {}

    template <class T>
    void Read(int column, T& target) const {
        if constexpr (std::is_floating_point_v<T>) {
            target = static_cast<T>(sqlite3_column_double(statement.get(), column));
        } else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
            target = static_cast<T>(Integer(column));
        } else if constexpr (std::is_same_v<T, std::string>) {
            target = Text(column);
        } else if constexpr (std::is_same_v<T, Marrowvale::DateTime>) {
            target = Marrowvale::FromMillis(Integer(column));
        } else {
            target = Utils::Convert<T>(Platform::Json::Parse(Text(column)));
        }
    }

    Statement statement;
};

// The back-end's database. Its functions throw a DatabaseError if something goes wrong.
//
// Values are bound to the question marks in a statement, and never become part of the SQL text:
//
//   database.Run("UPDATE players SET softCurrency = ? WHERE publicId = ?", 100, id);
//
// A struct can represent a row. It names its table, and its described fields are the columns. Lists, maps and nested
// structs are stored as JSON.
//
//   for (const Mail& mail : database.Select<Mail>("WHERE player = ?", id)) ...
//   database.Save(mail);  // replaces the row with the same key
class Database {
public:
    // Determines what a power cut can destroy. With EverySecond, the changes of the last second are lost. With
    // EveryChange, nothing is lost, because each change waits until it's on the disk.
    //
    // The path ":memory:" creates a temporary database. If a database file is small, it has a backup copy, which
    // replaces the file if the file is damaged. With EveryChange, the copy is at most some seconds old; with
    // EverySecond, at most an hour.
    enum class Safety { EverySecond, EveryChange };
    explicit Database(const std::filesystem::path& path, Safety safety = Safety::EverySecond);

    // Returns true if the file is damaged and a restart would replace it with its backup copy. Restart soon, because
    // all changes until then will be lost.
    bool NeedsRestart() const { return damage->needsRestart; }

    // Executes a statement and returns the number of rows that it changed.
    template <class... Values>
    int Run(std::string_view sql, const Values&... values) {
        Rows rows = Find(sql, values...);
        while (rows.Next()) {
        }
        return sqlite3_changes(connection.get());
    }
    // Returns how many rows have been changed since the database was opened.
    int64_t CountChanges() const { return sqlite3_total_changes64(connection.get()); }
    template <class... Values>
    Rows Find(std::string_view sql, const Values&... values) {
        Rows rows(Prepare(sql));
        [[maybe_unused]] int place = 0;
        (Bind(*rows.statement, ++place, values), ...);
        return rows;
    }

    template <class Record, class... Values>
    std::vector<Record> Select(std::string_view condition, const Values&... values) {
        static const std::string start = "SELECT " + Columns<Record>("\"", "\"") + " FROM " + Record::Table + " ";
        Rows rows = Find(start + std::string(condition), values...);
        std::vector<Record> records;
        while (rows.Next()) {
            int column = 0;
            Record& record = records.emplace_back();
            Record::Describe(record, [&](const char*, auto& field) { rows.Read(column++, field); });
        }
        return records;
    }
    // Returns the first matching record.
    template <class Record, class... Values>
    std::optional<Record> SelectOne(const std::string& condition, const Values&... values) {
        std::vector<Record> records = Select<Record>(condition + " LIMIT 1", values...);
        if (records.empty()) return std::nullopt;
        return std::move(records.front());
    }
    template <class Record>
    void Save(const Record& record) {
        static const std::string sql = [] {
            std::string places;
            Record::Describe(Example<Record>(),
                             [&](const char*, const auto&) { places += places.empty() ? "?" : ", ?"; });
            std::string updates;
            Record::Describe(Example<Record>(), [&](const char* name, const auto&) {
                if (!updates.empty()) updates += ", ";
                updates.append("\"").append(name).append("\" = excluded.\"").append(name).append("\"");
            });
            return std::string("INSERT INTO ") + Record::Table + " (" + Columns<Record>("\"", "\"") + ") VALUES (" +
                   places + ") ON CONFLICT DO UPDATE SET " + updates;
        }();
        Rows rows(Prepare(sql));
        int place = 0;
        Record::Describe(record, [&](const char*, const auto& field) { Bind(*rows.statement, ++place, field); });
        while (rows.Next()) {
        }
    }

private:
    friend class Transaction;

    Rows::Statement Prepare(std::string_view sql);

    template <class Record>
    static const Record& Example() {
        static const Record example{};
        return example;
    }
    template <class Record>
    static std::string Columns(const char* before, const char* after) {
        std::string columns;
        Record::Describe(Example<Record>(), [&](const char* name, const auto&) {
            if (!columns.empty()) columns += ", ";
            columns.append(before).append(name).append(after);
        });
        return columns;
    }

    template <class T>
    static void Bind(sqlite3_stmt& statement, int place, const T& value) {
        if constexpr (std::is_floating_point_v<T>) {
            sqlite3_bind_double(&statement, place, static_cast<double>(value));
        } else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
            sqlite3_bind_int64(&statement, place, static_cast<int64_t>(value));
        } else if constexpr (std::is_same_v<T, Marrowvale::DateTime>) {
            sqlite3_bind_int64(&statement, place, Marrowvale::ToMillis(value));
        } else if constexpr (std::is_convertible_v<const T&, std::string_view>) {
            const std::string_view text = value;
            sqlite3_bind_text(&statement, place, text.data(), static_cast<int>(text.size()), SQLITE_TRANSIENT);
        } else {
            Bind(statement, place, Platform::Json::Write(Platform::Json::ToJson(value)));
        }
    }

    // Updates the backup copy after the database has been closed. Members are destroyed in reverse order, so this one
    // is declared before the connection.
    struct End {
        std::filesystem::path path;
        ~End();
    } end;
    Connection connection{nullptr, sqlite3_close};
    std::unique_ptr<DatabaseDamage> damage = std::make_unique<DatabaseDamage>();  // its address survives a move
    std::map<std::string, Rows::Idle, std::less<>> statements;                    // by SQL text
    std::jthread keeper;
};

// Saves either all changes that are made during its lifetime, or none if Commit isn't called. Transactions can be
// nested. The changes of an inner transaction are saved only if the outer one is committed, too.
class Transaction {
public:
    explicit Transaction(Database& database);
    Transaction(const Transaction&) = delete;
    ~Transaction();
    void Commit();

private:
    Database& database;
    const bool isInner;
    bool isOpen = true;
};

}  // namespace Backend
