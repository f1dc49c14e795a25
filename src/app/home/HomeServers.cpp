#include "app/home/HomeServers.h"

#include <atomic>

#include "app/LocalSettings.h"
#include "backend/BackendServer.h"
#include "cluster/InProcessCluster.h"
#include "core/config/BuildSettings.h"
#include "core/config/EnvironmentData.h"
#include "server/host/ServerManager.h"

namespace App {

struct HomeServers::Running {
    explicit Running(const Settings& settings);

    const std::shared_ptr<Cluster::InProcessCluster> cluster = Cluster::InProcessCluster::Create();
    std::atomic<int64_t> passedMicroseconds = 0;  // read by the back-end's thread
    const bool isPrivate;
    std::optional<Backend::BackendServer> backend;
    Platform::ManualClock& clock = *new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(&clock)};
    Marrowvale::ServerManager* server;
};

HomeServers::Running::Running(const Settings& settings) : isPrivate(!settings.privateFolder.empty()) {
    const auto join = [this](Cluster::Newcomer newcomer) {
        return Cluster::InProcessCluster::Join(cluster, std::move(newcomer));
    };
    Backend::BackendSettings backendSettings = BackendSettings();
    backendSettings.clock = settings.clock;
    if (!settings.assetsFolder.empty()) backendSettings.assetsFolder = settings.assetsFolder;
    backendSettings.clockOfMatchServers = [this] {
        return Backend::Rooms::Time(std::chrono::microseconds(passedMicroseconds.load()));
    };
    backendSettings.isOnPlayersDevice = true;
    // Its only player has no other store.
    backendSettings.isForDevelopment = backendSettings.address == Backend::BackendSettings().address;
    if (isPrivate) {
        backendSettings.httpPort = backendSettings.connectorPort = backendSettings.socialPort = 0;
        backendSettings.dataFolder = settings.privateFolder;
        backendSettings.matchmakingPatience = settings.patience;
    }
    if (settings.matchSeed) {
        backendSettings.seed = static_cast<uint32_t>(*settings.matchSeed);
        engine.random.seed(backendSettings.seed);
    }
    backend.emplace(backendSettings, join);

    Marrowvale::ServerDefines serverSettings = ServerSettings();
    serverSettings.UseBackend(backend->HttpPort(), backendSettings.matchServerPassword);
    serverSettings.matchSeed = settings.matchSeed;
    server = &engine.scenes.Create("ServerManager").Add<Marrowvale::ServerManager>(serverSettings, join);
}

HomeServers::HomeServers(const Settings& settings) : running(std::make_unique<Running>(settings)) {}

HomeServers::~HomeServers() = default;

std::string HomeServers::HttpUrl() const { return "http://127.0.0.1:" + std::to_string(running->backend->HttpPort()); }

bool HomeServers::TakesMatches() const { return running->server->Host() != nullptr; }

void HomeServers::Lead(Marrowvale::EnvironmentData& environment) const {
    const std::string http = HttpUrl();
    environment.MetagameUrl = "tcp://127.0.0.1:" + std::to_string(running->backend->ConnectorPort());
    environment.BundlesUrl = http + "/bundles";
    environment.ReplayUrl = http + "/replay";
    environment.MailboxUrl = http;
    environment.UseSsl = false;
    // The settings may name a social service elsewhere.
    if (environment.NakamaServerHost == "127.0.0.1" &&
        environment.NakamaServerPort == Marrowvale::BuildSettings::OwnSocialPort)
        environment.NakamaServerPort = running->backend->SocialPort();
}

void HomeServers::Pass(double seconds) {
    running->clock.Advance(seconds);
    running->passedMicroseconds += static_cast<int64_t>(seconds * 1e6);
    running->engine.RunFrame();
    // Who has them for himself turns his clock as fast as he can.
    if (running->isPrivate) running->backend->Settle();
}

}  // namespace App
