#include "backend/storage/Database.h"

#include <chrono>
#include <condition_variable>
#include <mutex>

#include "backend/storage/DatabaseCopy.h"
#include "core/logging/Logger.h"

namespace Backend {

namespace {

// How long a connection waits if another one has locked the database. The LogKeeper waits for a shorter time, because
// it can block all other connections meanwhile.
constexpr std::chrono::milliseconds Patience{10000}, PatienceOfKeeper{1000};

// Copies changes from SQLite's write-ahead log to the database file, where they survive a power cut. Does so on its own
// thread, because this waits for the disk.
class LogKeeper {
public:
    LogKeeper(const std::filesystem::path& path, Database::Safety safety, DatabaseDamage& damage)
        : path(path),
          hasCopy(safety == Database::Safety::EveryChange),
          damage(damage),
          connection(Open()),
          reader(Open()) {}

    void Run(const std::stop_token& stop) {
        constexpr std::chrono::seconds Pause(1);
        std::mutex mutex;
        std::condition_variable_any sleep;
        std::unique_lock lock(mutex);
        while (!sleep.wait_for(lock, stop, Pause, [&] { return stop.stop_requested(); }))
            hasCopy ? KeepCopy() : KeepShort();
        if (hasCopy) KeepCopy();  // the copy must be complete before closing the database deletes the log
    }

private:
    Connection Open() const {
        Connection opened = Connect(path, PatienceOfKeeper, IfMissing::Fail);
        // Read something, because a new connection opens the write-ahead log only when it first reads.
        sqlite3_exec(opened.get(), Look, nullptr, nullptr, nullptr);
        return opened;
    }

    int Bring(int mode) const {
        int pages = 0;
        sqlite3_wal_checkpoint_v2(connection.get(), nullptr, mode, &pages, nullptr);
        return pages;
    }

    void KeepShort() {
        constexpr int LongLog = 16 * 1024;  // in pages
        // While other connections write, the log keeps growing. So empty it once it's long. This blocks the other
        // connections only briefly, because the first call has already copied most of the log.
        if (Bring(SQLITE_CHECKPOINT_PASSIVE) > LongLog) Bring(SQLITE_CHECKPOINT_TRUNCATE);
        // Update the backup copy every hour, because the process may run for months. If the disk damages a page, all
        // changes since the last copy are lost.
        constexpr std::chrono::hours Age(1);
        const auto now = std::chrono::steady_clock::now();
        if (now < renewAt && !damage.isSuspected) return;
        renewAt = now + Age;
        damage.isSuspected = false;
        Report(DatabaseCopy(path).Renew(*reader));
    }

    void Report(DatabaseCopy::Outcome outcome) const {
        if (outcome == DatabaseCopy::Outcome::NeedsRestart) damage.needsRestart = true;
    }

    // Writes the changes from the write-ahead log into the database file, and updates the backup copy. Keeps a read
    // transaction open meanwhile. Otherwise, SQLite might overwrite changes in the log before the backup copy contains
    // them.
    void KeepCopy() {
        sqlite3_exec(reader.get(), "BEGIN", nullptr, nullptr, nullptr);
        sqlite3_exec(reader.get(), Look, nullptr, nullptr, nullptr);
        Bring(SQLITE_CHECKPOINT_PASSIVE);
        std::error_code missing;
        const auto written = std::filesystem::last_write_time(path, missing);
        const bool isSuspected = damage.isSuspected.exchange(false);
        if (std::exchange(copied, written) != written || isSuspected) Report(DatabaseCopy(path).Keep(*reader));
        sqlite3_exec(reader.get(), "COMMIT", nullptr, nullptr, nullptr);
    }

    static constexpr const char* Look = "SELECT count(*) FROM sqlite_schema";
    const std::filesystem::path path;
    const bool hasCopy;
    DatabaseDamage& damage;
    const Connection connection, reader;
    std::filesystem::file_time_type copied;
    std::chrono::steady_clock::time_point renewAt;
};

}  // namespace

Database::End::~End() {
    if (!path.empty()) DatabaseCopy(path).KeepClosed();
}

bool Rows::Next() {
    const int result = sqlite3_step(statement.get());
    if (result != SQLITE_ROW && result != SQLITE_DONE) Fail(sqlite3_db_handle(statement.get()));
    return result == SQLITE_ROW;
}

std::string Rows::Text(int column) const {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement.get(), column));
    return text ? std::string(text, static_cast<size_t>(sqlite3_column_bytes(statement.get(), column))) : std::string();
}

Database::Database(const std::filesystem::path& path, Safety safety) {
    if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path());
    const bool isKept = path != ":memory:";
    if (isKept) {
        const DatabaseCopy copy(path);
        copy.ReplaceDamaged();
        if (safety == Safety::EverySecond) copy.MarkOutdated();
    }
    connection = Connect(path, Patience, IfMissing::Make);
    // Deny access to other users of this machine, because the database contains the players' chats. SQLite gives the
    // log the same permissions as the file.
    using std::filesystem::perms, std::filesystem::perm_options;
    std::error_code ignored;  // fails if the file belongs to another user
    std::filesystem::permissions(path, perms::others_all, perm_options::remove, ignored);
    // Make query plans independent of the values. Otherwise, SQLite compiles a statement again for each value that
    // might influence the choice of an index.
    sqlite3_db_config(connection.get(), SQLITE_DBCONFIG_ENABLE_QPSG, 1, nullptr);
    Run("PRAGMA journal_mode = WAL");
    Run(safety == Safety::EveryChange ? "PRAGMA synchronous = FULL" : "PRAGMA synchronous = NORMAL");
    Run("PRAGMA cache_size = -65536");  // in KiB; enough for thousands of players
    if (!isKept) return;
    Run("PRAGMA wal_autocheckpoint = 0");
    end.path = path;
    keeper = std::jthread(
        [log = std::make_unique<LogKeeper>(path, safety, *damage)](const std::stop_token& stop) { log->Run(stop); });
}

Rows::Statement Database::Prepare(std::string_view sql) {
    auto known = statements.find(sql);
    if (known == statements.end()) known = statements.emplace(sql, Rows::Idle()).first;
    Rows::Idle& idle = known->second;
    if (!idle.empty()) {
        sqlite3_stmt* statement = idle.back().release();
        idle.pop_back();
        return {statement, {&idle, damage.get()}};
    }
    sqlite3_stmt* prepared = nullptr;
    const int result =
        sqlite3_prepare_v2(connection.get(), sql.data(), static_cast<int>(sql.size()), &prepared, nullptr);
    damage->Note(result);
    if (result != SQLITE_OK) Fail(connection.get());
    return {prepared, {&idle, damage.get()}};
}

// Takes the write lock at the beginning. If a transaction reads something first and takes the lock with its first
// change, SQLite doesn't wait until the lock is free, but reports an error.
Transaction::Transaction(Database& database)
    : database(database), isInner(!sqlite3_get_autocommit(database.connection.get())) {
    database.Run(isInner ? "SAVEPOINT changes" : "BEGIN IMMEDIATE");
}

void Transaction::Commit() {
    database.Run(isInner ? "RELEASE changes" : "COMMIT");
    isOpen = false;
}

Transaction::~Transaction() {
    // After some errors, such as a full disk, SQLite has already rolled the transaction back. In this case, the
    // rollback below has no effect.
    if (isOpen) {
        sqlite3_exec(database.connection.get(), isInner ? "ROLLBACK TO changes; RELEASE changes" : "ROLLBACK", nullptr,
                     nullptr, nullptr);
    }
}

}  // namespace Backend
