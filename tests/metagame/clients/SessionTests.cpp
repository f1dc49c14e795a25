#include "GameServer/config/ServerConfigClient.h"
#include "tests/metagame/clients/ClientsTest.h"

namespace Metagame {
namespace {

// The cluster as a match server sees it.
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

// The first start downloads all configurations, later ones only what has changed.
TEST_F(ClientsTest, DownloadsConfigurationsOnce) {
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
    EXPECT_EQ(first.size(), 2 * 18u) << "each with its hash";
    Restart(phone);
    EXPECT_EQ(times(), first);
    EXPECT_EQ(phone.Caches().Configs->LocalHash, hash);

    // Match servers and replays know by it whether they have the same cards.
    std::optional<std::string> serversHash;
    Servers servers(*game);
    const ServerConfigClient server(servers, configs, folder / "server");
    server.GetMetagameConfigs([&](const ConfigCollection& loaded) { serversHash = loaded.LocalHash; }, {});
    EXPECT_EQ(serversHash, hash);
}

}  // namespace
}  // namespace Metagame
