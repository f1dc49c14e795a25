#include <gmock/gmock.h>

#include <fstream>
#include <functional>
#include <thread>

#include "backend/players/Standings.h"
#include "backend/storage/Database.h"
#include "backend/storage/DatabaseCopy.h"
#include "backend/storage/Schema.h"
#include "platform/data/Files.h"
#include "tests/core/FullDisk.h"
#include "tests/core/PassUntil.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/core/logging/LogListener.h"

namespace Backend {
namespace {

class DatabaseTest : public testing::Test {
protected:
    DatabaseTest() {
        Database database(path);
        database.Run("CREATE TABLE texts (text TEXT)");
        database.Run("INSERT INTO texts VALUES ('first')");
    }
    std::string Read() {
        Database database(path);
        Rows row = database.Find("SELECT text FROM texts");
        row.Next();
        return row.Text(0);
    }
    // Changes the text with another program, while the database is closed.
    void Edit(const std::string& text) const {
        const Connection connection = Connect(path, std::chrono::seconds(1), IfMissing::Fail);
        sqlite3_exec(connection.get(), ("UPDATE texts SET text = '" + text + "'").c_str(), nullptr, nullptr, nullptr);
    }
    // Waits until the database's own thread has done its work.
    template <class Condition>
    static bool WaitUntil(Condition condition) {
        return PassFramesUntil([] { std::this_thread::sleep_for(std::chrono::milliseconds(10)); }, condition);
    }
    // Copies the files of an open database, as if the process were killed now. Leaves out unfinished files, because the
    // database's own thread may be about to rename them.
    static void CopyOpen(const std::filesystem::path& from, const std::filesystem::path& to) {
        std::filesystem::create_directory(to);
        for (const auto& file : std::filesystem::directory_iterator(from)) {
            if (file.path().extension() != ".part") std::filesystem::copy(file, to / file.path().filename());
        }
    }
    // Overwrites a part of the file, as a failing disk might. Doesn't replace the whole file, because an open database
    // would keep using the old one.
    void Damage() const {
        std::fstream file(path, std::ios::in | std::ios::out | std::ios::binary);
        file.seekp(4096) << std::string(4096, 'x');
    }

    TemporaryFolder folder;
    const std::filesystem::path path = folder / "test.db";
};

// The database must regularly move the changes from its log to the main file. Otherwise, the log would fill the disk,
// and a power cut could destroy recent changes.
TEST_F(DatabaseTest, CheckpointsItsLogWhileOpen) {
    constexpr size_t Size = 1'000'000;
    Database database(path);
    database.Run("INSERT INTO texts VALUES (?)", std::string(Size, 'x'));
    EXPECT_TRUE(WaitUntil([&] { return std::filesystem::file_size(path) > Size; }));
}

TEST_F(DatabaseTest, FilesAreUnreadableForOtherUsers) {
    using std::filesystem::perms;
    std::filesystem::permissions(path, perms::owner_all | perms::others_read);  // older versions created such files
    Database database(path);
    database.Run("INSERT INTO texts VALUES ('said')");
    for (const auto& file : std::filesystem::directory_iterator(path.parent_path())) {
        const auto status = file.status();
        if (!std::filesystem::exists(status)) continue;  // the database's own thread has renamed it
        EXPECT_EQ(status.permissions() & perms::others_all, perms::none) << file.path();
    }
}

// After a back-end was killed, the operator replaces its database with another one. The log and the backup copy of the
// old database are still in the folder, and must not be applied to the new database.
TEST_F(DatabaseTest, IgnoresTheLogAndBackupOfAReplacedDatabase) {
    const std::filesystem::path brought = folder / "brought.db", left = folder / "left";
    {
        Database former(path), other(brought);
        former.Run("UPDATE texts SET text = 'former'");
        other.Run("CREATE TABLE texts (text TEXT)");
        other.Run("INSERT INTO texts VALUES ('brought')");
        std::filesystem::create_directory(left);
        for (const char* end : {"", "-wal", "-shm", ".bkp"})
            std::filesystem::copy_file(path.string() + end, left / ("test.db" + std::string(end)));
    }
    std::filesystem::copy_file(brought, left / "test.db", std::filesystem::copy_options::overwrite_existing);
    Database database(left / "test.db");
    Rows row = database.Find("SELECT text FROM texts");
    ASSERT_TRUE(row.Next());
    EXPECT_EQ(row.Text(0), "brought");
}

// After an update, operators must be able to return to the previous version of the back-end. So each version must
// accept a newer schema.
TEST_F(DatabaseTest, AcceptsNewerSchemaThatOnlyAddsColumns) {
    Database database(path);
    UpdateSchema(database);
    constexpr int Later = 1000;
    database.Run("PRAGMA user_version = " + std::to_string(Later));
    database.Run("ALTER TABLE friends ADD COLUMN novelty TEXT NOT NULL DEFAULT ''");
    EXPECT_NO_THROW(UpdateSchema(database));
    database.Run("PRAGMA application_id = " + std::to_string(Later));
    EXPECT_THROW(UpdateSchema(database), DatabaseError);
}

// A transaction reads before it writes. If another connection is writing at that moment, the transaction must wait
// instead of failing.
TEST_F(DatabaseTest, TransactionWaitsForOtherWriters) {
    Database database(path), other(path);
    std::optional<Transaction> theirs(other);
    other.Run("INSERT INTO texts VALUES ('other')");
    const std::jthread end([&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
        theirs->Commit();
        theirs.reset();
    });
    Transaction transaction(database);
    {
        Transaction inner(database);
        Rows row = database.Find("SELECT count(*) FROM texts");
        row.Next();
        EXPECT_EQ(row.Integer(0), 2);
        database.Run("INSERT INTO texts VALUES ('lost')");
    }
    EXPECT_EQ(database.Run("UPDATE texts SET text = 'changed'"), 2);
    transaction.Commit();
}

TEST_F(DatabaseTest, SurvivesACorruptedByte) {
    const LogListener silence;
    for (const auto& file : {path, std::filesystem::path(path.string() + ".bkp")}) {
        const std::string good = Platform::ReadFile(file);
        for (const size_t place : {size_t{0}, size_t{20}, good.size() / 2, good.find("first") + 1}) {
            std::string changed = Platform::ReadFile(file);
            changed[place] ^= 1;
            Platform::WriteFile(file, changed);
            EXPECT_EQ(Read(), "first") << file << " " << place;
        }
    }
    // If the file is replaced with another valid database, the backup copy must not be restored.
    {
        Database other(folder / "other.db");
        other.Run("CREATE TABLE texts AS SELECT 'other' AS text");
    }
    std::filesystem::copy_file(folder / "other.db", path, std::filesystem::copy_options::overwrite_existing);
    EXPECT_EQ(Read(), "other");
}

// An owner may unpack a backup while the server is running. The former file's log must not be merged into the new file,
// neither when the server reads the ranking nor when it stops.
TEST_F(DatabaseTest, KeepsAFileThatReplacesTheOpenDatabase) {
    constexpr const char* Add = "INSERT INTO players (publicId, privateId) VALUES (?1, ?1)";
    {
        Database backup(folder / "backup.db");
        UpdateSchema(backup);
        backup.Run(Add, "ann");
    }
    {
        Database database(path);
        UpdateSchema(database);
        Standings standings(database);
        database.Run(Add, "bob");
        std::filesystem::rename(folder / "backup.db", path);
        standings.Around("bob", 0, 10);
    }
    Database database(path);
    Rows players = database.Find("SELECT group_concat(publicId) FROM players");
    players.Next();
    EXPECT_EQ(players.Text(0), "ann");
}

// The backup copy must not be overwritten with a damaged file, because then nothing could be restored.
TEST_F(DatabaseTest, DoesNotBackUpADamagedFile) {
    std::vector<std::string> said;
    const LogListener listener(said);
    std::string bytes = Platform::ReadFile(path);
    std::fill_n(bytes.begin() + 4096, 4096, '\0');
    Platform::WriteFile(path, bytes);
    DatabaseCopy(path).KeepClosed();
    EXPECT_THAT(said, testing::Contains(testing::HasSubstr("is damaged")));
    EXPECT_EQ(Read(), "first");
}

// A file that can't be read at the moment isn't damaged. If it were replaced by its backup copy, all changes since that
// copy would be lost.
TEST_F(DatabaseTest, UnreadableFileIsNotReplacedByItsBackup) {
    const auto now = folder / "now", file = now / "test.db";
    {
        Database database(path);
        database.Run("UPDATE texts SET text = 'latest'");
        std::filesystem::create_directory(now);
        for (const char* end : {"", ".bkp", "-wal", "-neglected"})
            std::filesystem::copy_file(path.string() + end, file.string() + end);
    }
    const auto failsWith = [&]() -> std::string {
        try {
            Database database(file);
            return "";
        } catch (const DatabaseError& error) {
            return error.what();
        }
    };
    {
        const FullDisk full;
        EXPECT_THAT(failsWith(), testing::HasSubstr("File too large"));
    }
    {
        const Connection other = Connect(file, std::chrono::seconds(1), IfMissing::Fail);
        sqlite3_exec(other.get(), "PRAGMA locking_mode = EXCLUSIVE; BEGIN IMMEDIATE", nullptr, nullptr, nullptr);
        EXPECT_THAT(failsWith(), testing::HasSubstr("locked"));
    }
    Database database(file);
    Rows row = database.Find("SELECT text FROM texts");
    row.Next();
    EXPECT_EQ(row.Text(0), "latest");
}

TEST_F(DatabaseTest, KeepsDamagedFileWhileTheDiskIsFull) {
    const LogListener silence;
    const std::string damaged(8192, 'x');
    Platform::WriteFile(path, damaged);
    {
        const FullDisk full;
        EXPECT_THROW(Database database(path), Platform::DataError);
    }
    EXPECT_EQ(Platform::ReadFile(path), damaged);
    EXPECT_EQ(Read(), "first");
    EXPECT_EQ(Platform::ReadFile(path.string() + ".damaged"), damaged);
}

class DamagedWhileOpenTest : public DatabaseTest, public testing::WithParamInterface<Database::Safety> {};

INSTANTIATE_TEST_SUITE_P(Servers, DamagedWhileOpenTest,
                         testing::Values(Database::Safety::EverySecond, Database::Safety::EveryChange));

TEST_P(DamagedWhileOpenTest, AsksForARestartWhichRestoresTheCopy) {
    const LogListener silence;
    {
        Database database(path, GetParam());
        Damage();
        EXPECT_THROW(database.Run("INSERT INTO texts SELECT 'lost' FROM texts"), DatabaseError);
        EXPECT_TRUE(WaitUntil([&] { return database.NeedsRestart(); }));
    }
    EXPECT_EQ(Read(), "first");
}

// Without a backup copy, a restart can't repair the database. If the back-end restarted anyway, it would stop again at
// each start, and nobody could play.
TEST_F(DatabaseTest, AsksForNoRestartThatRestoresNothing) {
    const LogListener silence;
    using Outcome = DatabaseCopy::Outcome;
    const DatabaseCopy copy(path);
    const Connection connection = Connect(path, std::chrono::seconds(1), IfMissing::Fail);
    EXPECT_EQ(copy.Renew(*connection), Outcome::Copied);
    Damage();
    EXPECT_EQ(copy.Renew(*connection), Outcome::NeedsRestart);
    std::filesystem::remove(path.string() + ".bkp");
    EXPECT_EQ(copy.Renew(*connection), Outcome::Failed);
}

// An operator edits a row while the back-end isn't running. That changes a single page of the file, which looks just
// like a disk error, but must not be undone.
TEST_F(DatabaseTest, KeepsEditsMadeWhileItWasClosed) {
    for (const std::string text : {"other", "other2", "other3"}) {
        Edit(text);
        EXPECT_EQ(Read(), text);
    }
}

// Damages the database file while the back-end isn't running. Before that, the back-end has either shut down cleanly or
// been killed, which leaves the log behind. In both cases, no data may be lost.
TEST_F(DatabaseTest, DamagedFileIsRestoredWithoutDataLoss) {
    const LogListener silence;
    using Safety = Database::Safety;
    const auto home = folder / "home", file = home / "test.db", copy = home / "test.db.bkp";
    const auto pay = [](Database& database) {
        for (int i = 0; i < 100; ++i) database.Run("INSERT INTO paid (what) VALUES (?)", std::string(500, 'x'));
    };
    const auto takeState = [&](const char* name) { CopyOpen(home, folder / name); };
    {
        Database database(file, Safety::EveryChange);
        database.Run("CREATE TABLE paid (number INTEGER PRIMARY KEY, what TEXT)");
        pay(database);
    }
    takeState("closed");
    {
        Database database(file, Safety::EveryChange);
        pay(database);
        takeState("killed");
        const auto before = std::filesystem::last_write_time(copy);
        for (int i = 0; i < 500 && std::filesystem::last_write_time(copy) == before; ++i)
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        pay(database);
        takeState("killed later");
    }
    const std::pair<const char*, int64_t> states[] = {{"closed", 100}, {"killed", 200}, {"killed later", 300}};
    const std::pair<const char*, std::function<void(std::string&)>> damages[] = {
        {"none", [](std::string&) {}},
        {"half of it is gone", [](std::string& bytes) { bytes.resize(bytes.size() / 2); }},
        {"all of it is gone", [](std::string& bytes) { bytes.clear(); }},
        {"a page of zeros", [](std::string& bytes) { std::fill_n(bytes.begin() + 3 * 4096, 4096, '\0'); }},
        {"zeros at its beginning", [](std::string& bytes) { std::fill_n(bytes.begin(), 4096, '\0'); }},
    };
    for (const auto& [state, count] : states) {
        for (const auto& [damage, change] : damages) {
            const TemporaryFolder now;
            std::filesystem::copy(folder / state, now.path, std::filesystem::copy_options::recursive);
            std::string bytes = Platform::ReadFile(now / "test.db");
            change(bytes);
            Platform::WriteFile(now / "test.db", bytes);
            for (int start = 0; start < 2; ++start) {
                Database database(now / "test.db", Safety::EveryChange);
                Rows row = database.Find("SELECT count(*) FROM paid WHERE length(what) = 500");
                row.Next();
                EXPECT_EQ(row.Integer(0), count) << state << ", " << damage;
            }
        }
    }
}

// A back-end might run for months until a power cut ends it. So the backup copy must be renewed while the back-end is
// running, not only when it shuts down.
TEST_F(DatabaseTest, BackupIsNewerThanTheLastShutdown) {
    std::vector<std::string> said;
    const LogListener listener(said);
    const auto copy = path.string() + ".bkp";
    const auto before = std::filesystem::last_write_time(copy);
    const TemporaryFolder after;
    // Change the text before opening the database, because the copy is renewed a second later, and then only every
    // hour.
    Edit("latest");
    {
        const Database database(path);
        EXPECT_TRUE(WaitUntil([&] { return std::filesystem::last_write_time(copy) != before; }));
        CopyOpen(folder.path, after.path);
    }
    const auto damageAndRead = [&] {
        Platform::WriteFile(after / "test.db", std::string(8192, 'x'));
        Database database(after / "test.db");
        Rows row = database.Find("SELECT text FROM texts");
        row.Next();
        return row.Text(0);
    };
    EXPECT_EQ(damageAndRead(), "latest");
    std::filesystem::remove(after / "test.db.bkp");
    said.clear();
    EXPECT_THROW(damageAndRead(), DatabaseError);
    EXPECT_THAT(said, testing::Contains(testing::HasSubstr("there is no backup copy")));
}

// On a server, the backup copy is renewed only once an hour, so it is out of date after a kill. It must not replace the
// database, which is newer.
TEST_F(DatabaseTest, DoesNotRestoreAnOutdatedBackup) {
    using Safety = Database::Safety;
    const auto game = folder / "game", server = folder / "server", nextGame = folder / "next game";
    const auto waitForChange = [](const std::filesystem::path& file, const auto& before) {
        for (int i = 0; i < 500 && std::filesystem::last_write_time(file) == before; ++i)
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
    };
    const auto pay = [](Database& database, int row) {
        database.Run("UPDATE paid SET what = ? WHERE number = ?", std::string(500, 'y'), row);
    };
    {
        Database database(game / "test.db", Safety::EveryChange);
        database.Run("CREATE TABLE paid (number INTEGER PRIMARY KEY, what TEXT)");
        for (int i = 0; i < 100; ++i) database.Run("INSERT INTO paid (what) VALUES (?)", std::string(500, 'x'));
        std::this_thread::sleep_for(std::chrono::milliseconds(2500));
        CopyOpen(game, server);
    }
    {
        Database database(server / "test.db", Safety::EverySecond);
        const auto kept = std::filesystem::last_write_time(server / "test.db.bkp");
        pay(database, 30);
        waitForChange(server / "test.db.bkp", kept);  // the backup copy isn't updated again for an hour
        const auto written = std::filesystem::last_write_time(server / "test.db");
        pay(database, 60);
        waitForChange(server / "test.db", written);
        pay(database, 90);
        CopyOpen(server, nextGame);
    }
    Database database(nextGame / "test.db", Safety::EveryChange);
    Rows row = database.Find("SELECT count(*) FROM paid WHERE what LIKE 'y%'");
    row.Next();
    EXPECT_EQ(row.Integer(0), 3);
}

}  // namespace
}  // namespace Backend
