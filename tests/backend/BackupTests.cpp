#include <gmock/gmock.h>

#include <cstdlib>
#include <regex>

#include "backend/storage/Schema.h"
#include "platform/data/Files.h"
#include "tests/core/TemporaryFolder.h"

namespace Backend {
namespace {

using testing::ElementsAre;

std::vector<std::string> ReadPlayers(const std::filesystem::path& file) {
    std::vector<std::string> players;
    Database database(file);
    for (Rows row = database.Find("SELECT publicId FROM players ORDER BY publicId"); row.Next();)
        players.push_back(row.Text(0));
    return players;
}

// Runs the script that backs up a server every day, in a folder like the server's checkout.
class BackupTest : public testing::Test {
protected:
    BackupTest() {
        for (const std::string name : {"back_up", "find_lost_accounts"}) {
            const auto script = checkout / "tools/serving" / name;
            // The scripts keep the backups in a folder of the system. Let them use another one here.
            Platform::WriteFile(script, std::regex_replace(Platform::ReadFile("tools/serving/" + name),
                                                           std::regex("/var/backups/tennis"), backups.path.string()));
            std::filesystem::permissions(script, std::filesystem::perms::owner_all);
        }
        WriteKey("first");
        Add("Ann");
    }
    void WriteKey(const std::string& key) const {
        Platform::WriteFile(checkout / "local/settings.json", R"({"preferencesKey": ")" + key + "\"}");
    }
    void Add(const char* player) const {
        Database database(data / "backend.db");
        UpdateSchema(database);
        database.Run("INSERT INTO players (publicId, privateId) VALUES (?, ?)", player, player);
    }
    bool BackUp() const { return std::system((checkout / "tools/serving/back_up").c_str()) == EXIT_SUCCESS; }
    // Returns the players in the only backup in the folder, and deletes this backup.
    std::vector<std::string> TakeBackup(const std::filesystem::path& folder) const {
        const TemporaryFolder unpacked;
        const std::string pattern = (folder / "*.tar.gz").string();
        if (std::system(("tar -xf " + pattern + " -C " + unpacked.path.string() + " && rm " + pattern).c_str()))
            return {};
        return ReadPlayers(unpacked / "backend/backend.db");
    }

    TemporaryFolder checkout, backups;
    const std::filesystem::path data = checkout / "local/backend";
    const std::filesystem::path others = backups / "without-former-accounts";
};

TEST_F(BackupTest, KeepsBackupsWithoutTheFormerAccountsApart) {
    EXPECT_TRUE(BackUp());
    WriteKey("other");
    EXPECT_FALSE(BackUp());
    EXPECT_THAT(TakeBackup(others), ElementsAre("Ann"));
    WriteKey("first");

    // Somebody deletes the database, and the server makes a new one.
    std::filesystem::rename(data, checkout / "aside");
    EXPECT_FALSE(BackUp());
    Add("Bob");
    EXPECT_FALSE(BackUp());
    EXPECT_THAT(TakeBackup(others), ElementsAre("Bob"));
    EXPECT_THAT(TakeBackup(backups.path), ElementsAre("Ann"));

    // The owner has moved the former backups away, so Bob's are the only ones now.
    EXPECT_TRUE(BackUp());
    EXPECT_TRUE(std::filesystem::is_empty(others));
    EXPECT_THAT(TakeBackup(backups.path), ElementsAre("Bob"));
}

TEST_F(BackupTest, PassesOverDamagedBackups) {
    EXPECT_TRUE(BackUp());
    Platform::WriteFile(backups / "9999-01-01-000000.tar.gz", "damaged");
    Add("Bob");
    EXPECT_TRUE(BackUp()) << "Ann is still there";
    std::filesystem::remove_all(data);
    Add("Cara");
    EXPECT_FALSE(BackUp());
}

// An owner may unpack a backup while the server is running. Until the next start, the former file's log stays there.
TEST_F(BackupTest, IgnoresTheLogOfAReplacedDatabase) {
    Add("Bob");
    std::filesystem::copy_file(data / "backend.db", checkout / "unpacked.db");
    {
        Database database(data / "backend.db");
        database.Run("DELETE FROM players WHERE publicId = 'Ann'");
        std::filesystem::rename(checkout / "unpacked.db", data / "backend.db");
    }
    EXPECT_TRUE(std::filesystem::exists(data / "backend.db-wal"));
    EXPECT_TRUE(BackUp());
    EXPECT_THAT(TakeBackup(backups.path), ElementsAre("Ann", "Bob"));
}

}  // namespace
}  // namespace Backend
