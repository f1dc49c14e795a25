#include "backend/connector/Allowance.h"
#include "backend/players/Standings.h"
#include "backend/storage/Schema.h"
#include "core/util/SimpleJson.h"
#include "tests/backend/BackendFixture.h"

using testing::HasSubstr;

namespace Backend {
namespace {

TEST(Allowance, IsFullAgainAfterAWhile) {
    Allowance allowance(2, std::chrono::minutes(1));
    Marrowvale::DateTime now = *Marrowvale::ParseDateTime("2026-01-05T10:00:00Z");
    EXPECT_TRUE(allowance.Take("ann", now));
    EXPECT_FALSE(allowance.Take("ann", now, 2));
    EXPECT_TRUE(allowance.Take("ann", now));
    EXPECT_FALSE(allowance.Take("ann", now));
    EXPECT_TRUE(allowance.Take("bob", now));
    now += std::chrono::minutes(1);
    EXPECT_TRUE(allowance.Take("ann", now));
}

// Where the log never reaches the file, nothing is safe from a power cut, and the log fills the disk.
TEST(Database, BringsItsLogIntoItsFile) {
    const TemporaryFolder folder;
    Database database(folder / "test.db");
    database.Run("CREATE TABLE texts (text TEXT)");
    database.Run("INSERT INTO texts VALUES (?)", std::string(1'000'000, 'x'));
    const auto size = [&] { return std::filesystem::file_size(folder / "test.db"); };
    for (int i = 0; i < 500 && size() < 1'000'000; ++i) std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_GT(size(), 1'000'000u);
}

TEST(Standings, RankPlayersWhereverTheyAre) {
    Database database(":memory:");
    UpdateSchema(database);
    const auto idOf = [](int rank) { return std::to_string(10000 + rank); };
    // Many have equal trophies, as newcomers do.
    for (int rank = 1; rank <= 1000; ++rank) {
        database.Run("INSERT INTO players (publicId, privateId, trophies) VALUES (?, ?, ?)", idOf(rank), idOf(rank),
                     rank <= 350 ? 2000 - rank : 0);
    }
    Standings standings(database);
    EXPECT_EQ(standings.Best(100).back().publicId, idOf(100));
    for (const int rank : {1, 30, 99, 100, 101, 102, 350, 351, 777, 1000}) {
        const Standings::Section section = standings.Around(idOf(rank), rank <= 350 ? 2000 - rank : 0, 100);
        EXPECT_EQ(section.firstRank, std::max(rank - 50, 1));
        for (size_t i = 0; i < section.players.size(); ++i)
            ASSERT_EQ(section.players[i].publicId, idOf(section.firstRank + static_cast<int>(i))) << "around " << rank;
        EXPECT_EQ(section.players.size(), std::min(100u, 1000u - section.firstRank + 1u));
    }
}

// Accounts cost nothing: whoever wants to hoard places, flood others or fill the disk begins with thousands.
class AddressLimitTest : public BackendTest {
protected:
    AddressLimitTest() {
        knowsAddresses = true;
        Restart();
    }
};

TEST_F(AddressLimitTest, MakesFewAccountsForOneAddress) {
    Client client(backend->ConnectorPort());
    int created = 0;
    while (created < 100 && client.CodeOf("metagame.playerHandler.create") == "TEN-200") ++created;
    EXPECT_EQ(created, 50);
    Pass(std::chrono::minutes(10));
    EXPECT_EQ(client.CodeOf("metagame.playerHandler.create"), "TEN-200");
}

TEST_F(AddressLimitTest, TakesFewReportsFromOneAddress) {
    const std::string report = "{\"text\": \"" + std::string(200'000, 'x') + "\"}";
    for (int i = 0; i < 5; ++i) EXPECT_THAT(Http("POST", "/reports/Client", report), HasSubstr(" 200"));
    EXPECT_THAT(Http("POST", "/reports/Client", report), HasSubstr(" 429"));
}

TEST_F(BackendTest, BeginsANewReportFileWhenOneIsTooLong) {
    const std::filesystem::path file = folder / "reports/Client.log";
    Platform::WriteFile(file, "{}");
    std::filesystem::resize_file(file, 64 * 1024 * 1024);
    EXPECT_THAT(Http("POST", "/reports/Client", "{}"), HasSubstr(" 200"));
    EXPECT_EQ(Platform::ReadFile(file), "{}\n");
}

TEST_F(BackendTest, LetsNobodyGuessCodes) {
    Platform::WriteFile(folder / "codes.json", R"({"right": {"softCurrency": 100}})");
    Client ann(backend->ConnectorPort());
    ann.Create();
    const auto claim = [&](const char* code) {
        return ann.CodeOf("metagame.cdKeyHandler.claimCdKey", {{"cdkey", code}});
    };
    for (int i = 0; i < 10; ++i) EXPECT_EQ(claim("wrong"), "TEN-404");
    EXPECT_EQ(claim("wrong"), "TEN-429");
    EXPECT_EQ(claim("right"), "TEN-429");
    Pass(std::chrono::hours(1));
    EXPECT_EQ(claim("right"), "TEN-200");
}

// Texts in "msg" are failures of the back-end for clients, which begin anew then.
TEST_F(BackendTest, RefusesWithoutAMessage) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    const object reply = ann.Request("metagame.friendsHandler.createFriendMatch", {{"friendPublicId", "nobody"}});
    EXPECT_EQ(Get<std::string>(reply, "code"), "TEN-404");
    EXPECT_EQ(Get<std::string>(reply, "msg"), "");
    EXPECT_NE(Get<std::string>(reply, "reason"), "");
}

TEST_F(BackendTest, KeepsStrangersOutOfFriendships) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    std::string stranger;
    const auto befriend = [](Client& client, const boost::json::array& others) {
        return client.CodeOf("metagame.friendsHandler.addFriend", {{"target_names", others}});
    };
    const auto challenge = [](Client& client, const std::string& other) {
        return client.CodeOf("metagame.friendsHandler.createFriendMatch", {{"friendPublicId", other}});
    };
    Client other(backend->ConnectorPort());
    for (int i = 0; i < 201; ++i) {
        other.Create();
        if (i == 0) EXPECT_EQ(challenge(other, ann.publicId), "TEN-404") << "a stranger";
        EXPECT_EQ(befriend(other, {boost::json::value(ann.publicId)}), i < 200 ? "TEN-200" : "TEN-409");
    }
    EXPECT_EQ(befriend(ann, {boost::json::value(other.publicId)}), "TEN-200") << "whom she wants herself";
    EXPECT_EQ(befriend(ann, {boost::json::value(other.publicId), boost::json::value(other.publicId)}), "TEN-400");
    for (int i = 0; i < 11; ++i) EXPECT_EQ(challenge(other, ann.publicId), i < 10 ? "TEN-200" : "TEN-429");
    EXPECT_EQ(challenge(ann, other.publicId), "TEN-200") << "others cannot keep her from it";
}

}  // namespace
}  // namespace Backend
