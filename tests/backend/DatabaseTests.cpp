#include <gmock/gmock.h>

#include <thread>

#include "backend/storage/Database.h"
#include "core/logging/Logger.h"
#include "platform/data/Files.h"
#include "tests/core/TemporaryFolder.h"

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

    TemporaryFolder folder;
    const std::filesystem::path path = folder / "test.db";
};

// Where the log never reaches the file, nothing is safe from a power cut, and the log fills the disk.
TEST_F(DatabaseTest, BringsItsLogIntoItsFile) {
    constexpr size_t Size = 1'000'000;
    Database database(path);
    database.Run("INSERT INTO texts VALUES (?)", std::string(Size, 'x'));
    for (int i = 0; i < 500 && std::filesystem::file_size(path) < Size; ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_GT(std::filesystem::file_size(path), Size);
}

TEST_F(DatabaseTest, OutlivesAChangedByte) {
    Logger::SetSink([](const LogEvent&) {});
    for (const auto& file : {path, std::filesystem::path(path.string() + ".bkp")}) {
        const std::string good = Platform::ReadFile(file);
        for (const size_t place : {size_t{0}, size_t{20}, good.size() / 2, good.find("first") + 1}) {
            std::string changed = good;
            changed[place] ^= 1;
            Platform::WriteFile(file, changed);
            EXPECT_EQ(Read(), "first") << file << " " << place;
        }
    }
    Logger::SetSink(Logger::WriteToStandardOutput);
    // A file that somebody has put there is none that was damaged.
    {
        Database other(folder / "other.db");
        other.Run("CREATE TABLE texts AS SELECT 'other' AS text");
    }
    std::filesystem::copy_file(folder / "other.db", path, std::filesystem::copy_options::overwrite_existing);
    EXPECT_EQ(Read(), "other");
}

}  // namespace
}  // namespace Backend
