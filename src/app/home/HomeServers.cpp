#include "app/home/HomeServers.h"

#include <atomic>
#include <boost/asio/error.hpp>
#include <boost/system/system_error.hpp>
#include <thread>

#include "app/LocalSettings.h"
#include "backend/BackendServer.h"
#include "cluster/InProcessCluster.h"
#include "core/config/BuildSettings.h"
#include "core/config/EnvironmentData.h"
#include "core/logging/ExceptionReports.h"
#include "core/net/HttpWorker.h"
#include "core/tasks/BackgroundWork.h"
#include "net/transport/KcpTransport.h"
#include "server/host/ServerManager.h"

namespace App {

struct HomeServers::Running {
    explicit Running(const Settings& settings);
    void StartBackend();
    void EndBackend();
    void RestartBackend();
    void Settle();

    const std::shared_ptr<Cluster::InProcessCluster> cluster = Cluster::InProcessCluster::Create();
    const Cluster::JoinCluster join = [this](Cluster::Newcomer newcomer) {
        return Cluster::InProcessCluster::Join(cluster, std::move(newcomer));
    };
    std::atomic<int64_t> passedMicroseconds = 0;  // atomic, because the back-end's thread reads it, too
    const bool isPrivate;
    Backend::BackendSettings backendSettings = BackendSettings();
    std::optional<Backend::BackendServer> backend;
    Platform::ManualClock& clock = *new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(&clock)};
    Marrowvale::ServerManager* server;
};

HomeServers::Running::Running(const Settings& settings) : isPrivate(!settings.privateFolder.empty()) {
    backendSettings.clock = settings.clock;
    if (!settings.assetsFolder.empty()) backendSettings.assetsFolder = settings.assetsFolder;
    backendSettings.clockOfMatchServers = [this] {
        return Backend::Rooms::Time(std::chrono::microseconds(passedMicroseconds.load()));
    };
    backendSettings.isOnPlayersDevice = true;
    // If only this machine can reach the back-end, turn on development mode. This mode simulates a store in which the
    // player can buy things, because there is no real store.
    const bool isForThisMachine = backendSettings.address == Backend::BackendSettings().address;
    backendSettings.isForDevelopment = isForThisMachine;
    // If only this machine can reach the back-end, accept connections to matches only from this machine, too.
    if (isForThisMachine) Net::KcpTransport::Instance(engine)->settings.address = backendSettings.address;
    if (isPrivate) {
        backendSettings.httpPort = backendSettings.connectorPort = backendSettings.socialPort = 0;
        backendSettings.dataFolder = settings.privateFolder;
        // Use a separate cache for downloaded configurations, because other back-ends might offer different ones.
        engine.application.temporaryCachePath = settings.privateFolder / "cache";
        backendSettings.matchmakingPatience = settings.patience;
    }
    if (settings.ports) {
        backendSettings.connectorPort = settings.ports->connector;
        backendSettings.httpPort = settings.ports->http;
        backendSettings.socialPort = settings.ports->social;
    }
    if (settings.matchSeed) {
        backendSettings.seed = static_cast<uint32_t>(*settings.matchSeed);
        engine.random.seed(backendSettings.seed);
    }
    StartBackend();

    auto serverSettings = ServerSettingsFor(backend->HttpPort(), backendSettings.matchServerPassword);
    serverSettings.matchSeed = settings.matchSeed;
    serverSettings.endsOnException = false;
    server = &engine.scenes.Create("ServerManager").Add<Marrowvale::ServerManager>(serverSettings, join);
}

void HomeServers::Running::StartBackend() {
    Backend::BackendSettings& settings = backendSettings;
    try {
        backend.emplace(settings, join);
    } catch (const Backend::DataFolder::IsTaken& error) {
        // If the other program hasn't published its ports yet, it's probably a window that is still starting its
        // servers. Expect them at the preferred ports. If they aren't there, the game looks for them again.
        const Backend::Ports preferred{settings.connectorPort, settings.httpPort, settings.socialPort, true};
        const auto ports = Backend::DataFolder::PortsOfOwner(settings.dataFolder).value_or(preferred);
        throw ServedByOther(error, ports.areHome ? std::optional(ports) : std::nullopt);
    } catch (const boost::system::system_error& error) {
        if (error.code() != boost::asio::error::address_in_use) throw;
        if (settings.httpPort == 0) throw ServedByOther(error, std::nullopt);
        settings.httpPort = settings.socialPort = 0;
        // Try again with free ports, because a usual port is taken. If TENNIS_SETTINGS names a settings file, don't
        // change the connector port. If that port is taken, the player probably wants to use the back-end that already
        // runs there.
        if (!IsSet("TENNIS_SETTINGS")) settings.connectorPort = 0;
        StartBackend();
    }
}

// Ends the back-end, but keeps its ports for the next one, so that players can reconnect.
void HomeServers::Running::EndBackend() {
    backendSettings.connectorPort = backend->ConnectorPort();
    backendSettings.httpPort = backend->HttpPort();
    backendSettings.socialPort = backend->SocialPort();
    backend.reset();
}

void HomeServers::Running::RestartBackend() try {
    EndBackend();
    StartBackend();
    // Another program has taken a port meanwhile, but the game and the match server only know the former ports.
    if (backendSettings.httpPort == 0) engine.Quit();
} catch (const std::exception& error) {
    Marrowvale::LogException(error, "The back-end can't start again");
    engine.Quit();  // `HaveFailed` reports this, and the game starts new servers when the player tries again
}

// Waits until the match server has loaded its files, and until both servers have handled everything that they have sent
// each other. Private servers can run faster than real time, but their other threads can't.
void HomeServers::Running::Settle() {
    using namespace Marrowvale;
    if (BackgroundWork::IsValid(engine)) BackgroundWork::Instance(engine)->Settle();
    if (HttpWorker::IsValid(engine)) HttpWorker::Instance(engine)->Settle();
    backend->Settle();
    const auto areTalking = [this] {
        const Server::MatchHost* host = server->Host();
        return backend->IsCreatingMatches() || (host && host->IsReporting());
    };
    while (areTalking()) {
        engine.RunFrame();  // lets the match server answer, while its clock stands still
        backend->Settle();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

HomeServers::HomeServers(const Settings& settings) : running(std::make_unique<Running>(settings)) {}

HomeServers::~HomeServers() = default;

bool HomeServers::TakesMatches() const { return running->server->Host() != nullptr; }

bool HomeServers::HostMatches() const {
    Server::MatchHost* host = running->server->Host();
    return host && host->Router().GetMatchesCount() > 0;
}

bool HomeServers::HaveFailed() const { return running->engine.IsQuitting(); }

void HomeServers::SetAddressesIn(Marrowvale::EnvironmentData& environment) const {
    const Backend::BackendServer& backend = *running->backend;
    SetAddressesIn(environment, {backend.ConnectorPort(), backend.HttpPort(), backend.SocialPort()});
}

void HomeServers::SetAddressesIn(Marrowvale::EnvironmentData& environment, const Backend::Ports& ports) {
    const std::string http = "http://127.0.0.1:" + std::to_string(ports.http);
    environment.MetagameUrl = "tcp://127.0.0.1:" + std::to_string(ports.connector);
    environment.BundlesUrl = http + "/bundles";
    environment.ReplayUrl = http + "/replay";
    environment.MailboxUrl = http;
    environment.UseSsl = false;
    // Change the address of the chat and club service only if this service runs on this machine, too.
    if (environment.NakamaServerHost == "127.0.0.1" &&
        environment.NakamaServerPort == Marrowvale::BuildSettings::Current().OwnSocialPort())
        environment.NakamaServerPort = ports.social;
}

void HomeServers::Pass(double seconds) {
    running->clock.Advance(seconds);
    running->passedMicroseconds += static_cast<int64_t>(seconds * 1e6);
    running->engine.RunFrame();
    // Restart the back-end if its database is damaged. Nobody else would restart it, and until then, all changes are
    // lost.
    if (running->backend && running->backend->NeedsRestart()) running->RestartBackend();
    if (running->isPrivate && running->backend) running->Settle();
}

void HomeServers::EndBackend() { running->EndBackend(); }

void HomeServers::BeginBackend() { running->StartBackend(); }

void HomeServers::CallOffMatches() { running->server->Host()->Router().CancelAllMatches(); }

}  // namespace App
