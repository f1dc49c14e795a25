#include "backend/storage/Script.h"
#include "model/download/ConfigLoader.h"
#include "platform/data/Files.h"
#include "server/config/ServerConfigClient.h"
#include "tests/core/logging/LogListener.h"
#include "tests/metagame/clients/ClientsTest.h"

namespace Metagame {
namespace {

// Calls the back-end as a match server would.
class Servers final : public Server::IClusterServerInterface {
public:
    explicit Servers(Cluster::ICluster& cluster) : cluster(cluster) {}
    Cluster::Remotes& Remotes() override { return *remotes; }

private:
    std::string Call(const std::string& route, std::string argument) override {
        return cluster.CallRaw("backend", route, std::move(argument));
    }
    Cluster::ICluster& cluster;
    const std::shared_ptr<Cluster::Remotes> remotes = Cluster::Remotes::Create();
};

// The first start downloads all configurations. Later starts download only those that have changed.
TEST_F(ClientsTest, ConfigurationsAreDownloadedOnce) {
    Phone& phone = Open("ann");
    const auto folderOf = [&] { return folder / "ann" / "cache/configs"; };
    const auto times = [&] {
        std::map<std::string, std::filesystem::file_time_type> written;
        for (const auto& file : std::filesystem::directory_iterator(folderOf())) {
            written[file.path().filename()] = file.last_write_time();
        }
        return written;
    };
    const std::string hash = phone.Caches().Configs->LocalHash;
    const auto first = times();
    EXPECT_EQ(first.size(), 2 * 18u) << "each configuration has a second file with its hash";
    Restart(phone);
    EXPECT_EQ(times(), first);
    EXPECT_EQ(phone.Caches().Configs->LocalHash, hash);

    // A match server must get the same hash as the phone, because the hash shows whether both have the same cards. This
    // also applies if the server can't read or write its folder, here because it's a link to itself.
    std::filesystem::create_symlink("unusable", folder / "unusable");
    const LogListener silence;
    for (const char* name : {"server", "unusable"}) {
        std::optional<std::string> serversHash;
        Servers servers(*game);
        const ServerConfigClient server(servers, configs, folder / name);
        server.GetMetagameConfigs([&](const ConfigCollection& loaded) { serversHash = loaded.LocalHash; }, {});
        EXPECT_EQ(serversHash, hash) << name;
    }
}

// A configuration file can be damaged on the device, or already be invalid when the back-end sends it. In both cases,
// the next start must download it again instead of failing.
TEST_F(ClientsTest, DamagedConfigurationsAreDownloadedAgain) {
    Phone& phone = Open("ann");
    const std::string hash = phone.Caches().Configs->LocalHash;
    const std::filesystem::path copies = folder / "ann" / "cache/configs";
    for (const auto& file : std::filesystem::directory_iterator(copies)) {
        std::string bytes = Platform::ReadFile(file.path());
        bytes[bytes.size() / 2] ^= 1;
        Platform::WriteFile(file.path(), bytes);
    }
    Restart(phone);
    EXPECT_EQ(phone.Caches().Configs->LocalHash, hash);

    ConfigLoader faulty(copies, {"tours"});
    faulty.SaveConfig("tours", {{"code", "TEN-200"}, {"msg", ""}, {"content", 5}, {"hash", faulty.GetHash("tours")}});
    Restart(phone);
    EXPECT_EQ(phone.Caches().Configs->TourConfig.GetTourById("Tour1").TourNumber, 1);
}

TEST_F(ClientsTest, ReconnectingLoadsNewConfigurations) {
    Phone& phone = Open("ann");
    const ConfigCollection& configs = *phone.Caches().Configs;
    const Metagame::PassCardConfigInfo* pass = configs.PassCardConfig.GetPassCardConfigByType(PassCardType::LOGIN);
    const auto end = pass->EndDate;
    Pass(std::chrono::days(40));
    phone.Session().Services()->connection.ForceDisconnect();
    ASSERT_TRUE(PassUntil([&] {
        return configs.PassCardConfig.GetPassCardConfigByType(PassCardType::LOGIN)->EndDate > end;
    })) << "the phone still uses last month's pass";
    EXPECT_EQ(pass->EndDate, end) << "screens must be able to go on using the old pass";
}

// After a reconnection, the phone must send the queued purchase before it reloads the account. Otherwise, it would show
// the spent gems again, and the player could spend them twice.
TEST_F(ClientsTest, QueuedPurchaseIsSentBeforeTheAccountIsReloaded) {
    Phone& phone = Open("ann");
    Enrich(phone);
    phone.Session().Services()->connection.ForceDisconnect();
    phone.Clients().CreateMetagameShopClient()->BuyCoinsPackWithId("coins-2", {});
    const int32_t gems = phone.Caches().PlayerCache.HardCurrency();
    std::optional<int32_t> gemsAfterwards;
    const auto loaded =
        phone.Session().Loaded.Add([&](const auto&) { gemsAfterwards = phone.Caches().PlayerCache.HardCurrency(); });
    ASSERT_TRUE(PassUntil([&] { return gemsAfterwards.has_value(); }));
    EXPECT_EQ(gemsAfterwards, gems);
    ExpectSameAfterRestart(phone);
}

// When another device logs in to the account, the back-end disconnects ("kicks") the phone. The phone must not log in
// again immediately, even to complete a purchase, because that would kick the other device.
TEST_F(ClientsTest, KickedDeviceDoesNotLogInAgainAtOnce) {
    Phone& phone = Open("ann");
    Enrich(phone);
    Backend::Client tablet(backend->ConnectorPort());
    tablet.LogIn(phone.Session().Services()->account->AccessToken());
    expectedFailure = "kicked";
    phone.Clients().CreateMetagameShopClient()->BuyCoinsPackWithId("coins-2", {});
    bool isBack = false;  // whether the phone has reconnected and loaded the account
    const auto loaded = phone.Session().Loaded.Add([&](const auto&) { isBack = true; });
    ASSERT_TRUE(PassUntil([&] { return isBack; }));
    EXPECT_FALSE(expectedFailure.has_value()) << "the phone wasn't told that it was kicked";
    ExpectSameAfterRestart(phone);
}

// The device must keep its access token even if the back-end rejects it, because the token is the only way back into
// the account.
TEST_F(ClientsTest, RejectedAccessTokenIsKept) {
    const auto change = [&](const char* sql) { Backend::RunScript(folder / ".", sql); };
    Phone phone({.port = backend->ConnectorPort(), .configs = configs, .folder = folder / "ann"});
    std::string refusal;
    const auto failed = phone.Failed.Add([&](const auto& failure) { refusal = failure.code; });
    const auto pass = [&](const std::function<bool()>& condition) {
        return PassUntil([&] {
            phone.Pass(0.002);
            return condition();
        });
    };
    phone.Start();
    ASSERT_TRUE(pass([&] { return phone.IsReady(); }));
    const std::string publicId = phone.Caches().PlayerCache.PublicId();

    change("UPDATE tokens SET digest = 'lost' || digest");
    phone.Start();
    ASSERT_TRUE(pass([&] { return !refusal.empty(); }));
    EXPECT_EQ(refusal, Server::PitayaCodes::URInvalidToken);
    change("UPDATE tokens SET digest = substr(digest, 5)");
    ASSERT_TRUE(pass([&] { return phone.IsReady(); }));
    EXPECT_EQ(phone.Caches().PlayerCache.PublicId(), publicId);
}

TEST_F(ClientsTest, ReturnsToTheAccountThatARestoredBackEndKnows) {
    const auto restoreWith = [&](const std::string& player) {
        Backend::RunScript(folder.path,
                           "UPDATE tokens SET digest = replace(digest, 'lost ', '');"
                           "UPDATE tokens SET digest = 'lost ' || digest WHERE player <> '" +
                               player + "'");
    };
    Phone& phone = Open("ann");
    const auto idAfterRestart = [&] {
        Restart(phone);
        return phone.Caches().PlayerCache.PublicId();
    };
    const std::string first = phone.Caches().PlayerCache.PublicId();
    restoreWith("somebody else");
    isRefusalExpected = true;
    expectedFailure = "";
    phone.Start();
    ASSERT_TRUE(PassUntil([&] { return !expectedFailure.has_value(); }));
    phone.Session().Services()->account->StartOver();
    const std::string second = idAfterRestart();
    EXPECT_NE(second, first);
    for (const std::string& known : {first, second, first}) {
        restoreWith(known);
        EXPECT_EQ(idAfterRestart(), known);
    }
}

}  // namespace
}  // namespace Metagame
